using System;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Jobs;

[NotBuilt]
public class JobsManager
{
    public MessageBoxContext GetJobQueueFullContext(JobType jobType) => SettingsAsset.Create<MessageBoxContext>();

    public bool RequestAction(Job target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour> callback) => false;
}
