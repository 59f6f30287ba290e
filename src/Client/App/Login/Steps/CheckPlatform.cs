/*
 * Holds when the running platform is the stored one; Info spells out the comparison with its
 * present outcome.
 */
namespace Vantro.Orvex.Login.ActionNodes;

public class CheckPlatform : ConditionTask
{
    [Stored] BlackboardParameter<RuntimePlatform> platform = new();

    public override string Info => $"Device Platform: {AppInfo.Platform} {(OnCheck() ? "==" : "!=")} {platform.Value}";

    protected override bool OnCheck() => AppInfo.Platform == platform.Value;
}
