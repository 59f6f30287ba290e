/*
 * Accepts a frame rate or a restore and does nothing with either.
 */
using Vantro.OrvexPlatform.Models;

namespace Vantro.Client.Core;

[NotBuilt]
public class TargetFPSUserSetting
{
    public void Push(TargetFPS value)
    {
    }

    public void Restore()
    {
    }
}
