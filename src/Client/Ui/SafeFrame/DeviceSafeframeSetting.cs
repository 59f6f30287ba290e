/*
 * Ties a pair of paddings to the device models that its pattern fits. ScreenSettings calls Match
 * on its settings in list order and takes the first that fits.
 */
using System;
using System.Text.RegularExpressions;

namespace Vantro.Client.UI;

public class DeviceSafeframeSetting : BaseSafeframeSetting
{
    [Stored] string _deviceModelPattern = "";
    [Stored] DeviceModelPatternMatchType _matchType;

    /// <summary>
    /// Built at the first Match in Regex mode and kept, so a malformed pattern throws there and not
    /// on loading. It isn't anchored: "Tab" also fits "MyTab 7".
    /// </summary>
    Regex? _regex;

    public DeviceModelPatternMatchType MatchType => _matchType;

    public bool Match(string deviceModel) => _matchType switch
    {
        DeviceModelPatternMatchType.Equals => deviceModel == _deviceModelPattern,
        DeviceModelPatternMatchType.StartsWith => deviceModel.StartsWith(_deviceModelPattern, StringComparison.Ordinal),
        DeviceModelPatternMatchType.Contains => deviceModel.Contains(_deviceModelPattern, StringComparison.Ordinal),
        DeviceModelPatternMatchType.Regex => (_regex ??= new Regex(_deviceModelPattern)).IsMatch(deviceModel),
        _ => throw new ArgumentOutOfRangeException(nameof(MatchType), _matchType, null),
    };

    public override string ToString() => $"{_deviceModelPattern} => {Padding}";
}
