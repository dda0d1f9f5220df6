/*
 * Shows a principal's collaborators page: one loaded state feeds both the list of relations and
 * the invitation form. The panels receive that state as a prop and send invitations and unbindings
 * through the runner shared in ActionsContext, whose outcome is told by the page's notice. After
 * an action the runner's reload puts a new state in place of the old one, so both columns change
 * together and neither panel has to fetch the list for display itself.
 */
import { ArrowLeft } from 'lucide-react';
import { Link } from 'react-router';
import { announceRequirementsChanged } from '#core/agreements/agreementRequirements.ts';
import { useServerData } from '#core/data/useServerData.ts';
import { ActionNotice, ActionsContext, useActionRunner } from '#ui/console/actions.tsx';
import { ConsoleSection } from '#ui/console/CommercePrimitives.tsx';
import { ReadBlock } from '#ui/console/ReadBlock.tsx';
import { loadCollaborators, stateInReply } from './collaboratorState.ts';
import './collaborators.css';
import { InvitationPanel } from './InvitationPanel.tsx';
import { PrincipalContentTabs } from './PrincipalContentTabs.tsx';
import { RelationsPanel } from './RelationsPanel.tsx';

/**
 * Each text is also the React key of its list item, so no two steps may read the same. The number
 * comes from the position: index 0 is shown as step 1.
 */
const WORK_STEPS = [
  '主理人选择Quenlo并发起协作关系确认',
  '主理人与Quenlo分别阅读并确认协作关系确认书',
  '平台核验双方身份和确认结果，完成关系登记',
  '生效后可代提交素材',
  '解除协作时，双方另行确认关系解除文件',
];

export function Collaborators() {
  const collaborators = useServerData([], loadCollaborators, { failure: '读取协作艺人失败' });
  const runner = useActionRunner({
    tellsBy: 'notice',
    // A reply that already carries the whole state is shown directly, which spares a second
    // request. Any other reply leads to a fresh load, so the panels don't keep the state from
    // before the action.
    async reload(reply) {
      announceRequirementsChanged();
      const state = stateInReply(reply);
      if (state) collaborators.show(state);
      else await collaborators.reload();
    },
  });

  return (
    <ActionsContext value={runner}>
      <main className="collaborators console-frame console-surface">
        <div>
          <Link className="console-button" to="/guest/me">
            <ArrowLeft size={16} aria-hidden />
            返回我的
          </Link>
        </div>
        <PrincipalContentTabs />
        <ActionNotice />
        <ReadBlock source={collaborators} label="协作关系" loadingText=" 正在读取协作关系...">
          {(state) => (
            <div className="collaborators-columns">
              <div>
                <RelationsPanel state={state} />
                <ConsoleSection title="工作路径" subtitle="把绑定与代提交收在同一个入口，避免再从个人作品页反向寻找。">
                  <ol className="collaborators-steps">
                    {WORK_STEPS.map((step, index) => (
                      <li key={step}>
                        <b>第 {index + 1} 步</b>
                        {step}
                      </li>
                    ))}
                  </ol>
                </ConsoleSection>
              </div>
              <InvitationPanel state={state} />
            </div>
          )}
        </ReadBlock>
      </main>
    </ActionsContext>
  );
}
