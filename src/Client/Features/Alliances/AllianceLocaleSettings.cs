#nullable enable
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Alliances;

/// <summary>How alliances are named.</summary>
public class AllianceLocaleSettings : SettingsAsset
{
    [Stored] LocaleTextContext _unknownContext = new();
    [Stored] LocaleTextContext _nameContext = new();

    /// <summary>Gets tag, name and the sign of how both alliances stand.</summary>
    [Stored] LocaleTextContext _tagAndNameAndDiplomacyStatusContext = new();

    public LocaleTextContext UnknownContext => _unknownContext;
    public LocaleTextContext NameContext => _nameContext;
    public LocaleTextContext TagAndNameAndDiplomacyStatusContext => _tagAndNameAndDiplomacyStatusContext;
}
