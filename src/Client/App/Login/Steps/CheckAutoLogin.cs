using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Nobody is asked for servers and account. Only developers can want that.</summary>
public class CheckAutoLogin : ConditionTask
{
    protected override bool OnCheck() => Hub.Model.AppConfig.AutoLogin || !AppInfo.IsDebugBuild;
}
