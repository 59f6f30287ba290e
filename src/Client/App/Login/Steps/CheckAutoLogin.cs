namespace Vantro.Orvex.Login.ActionNodes;

/// <summary>Holds when nobody is to be asked for servers and account. Only developers can want to be asked.</summary>
public class CheckAutoLogin : ConditionTask
{
    protected override bool OnCheck() => Hub.Model.AppConfig.AutoLogin || !AppInfo.IsDebugBuild;
}
