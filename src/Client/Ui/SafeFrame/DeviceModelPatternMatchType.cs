/*
 * Chooses how DeviceSafeframeSetting.Match compares its stored pattern with a device model.
 */
namespace Vantro.Client.UI;

public enum DeviceModelPatternMatchType
{
    Equals, StartsWith, Contains, Regex
}
