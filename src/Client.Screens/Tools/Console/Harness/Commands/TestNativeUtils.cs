using System;

namespace Vantro.Client.Automation;

/// <summary>Holds as long as the game can reach what the device does beyond the engine.</summary>
public sealed class TestNativeUtils : ConditionTask
{
    protected override bool OnCheck()
    {
        try
        {
            NativeUtils.Instance.NativeLog("[BOT] TestNativeUtils.OnCheck - Logging using native utils as a test.", "");
            return true;
        }
        catch (Exception)
        {
            return false;
        }
    }
}
