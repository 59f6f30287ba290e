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

    /// <summary>Why somebody can't be invited.</summary>
    [Stored] LocaleTextContext _userIsNotInAllianceTooltip = new("invite_without_alliance", "alliances");
    [Stored] LocaleTextContext _playerIsAlreadyInAllianceTooltipContext = new("invite_taken", "alliances");
    [Stored] LocaleTextContext _noPermissionToInviteTooltipContext = new("invite_no_right", "alliances");
    [Stored] LocaleTextContext _allianceFullContext = new("invite_full", "alliances");
    [Stored] LocaleTextContext _playerAlreadyHasInviteTooltipContext = new("invite_sent", "alliances");

    public LocaleTextContext UnknownContext => _unknownContext;
    public LocaleTextContext NameContext => _nameContext;
    public LocaleTextContext TagAndNameAndDiplomacyStatusContext => _tagAndNameAndDiplomacyStatusContext;
    public LocaleTextContext UserIsNotInAllianceTooltip => _userIsNotInAllianceTooltip;
    public LocaleTextContext PlayerIsAlreadyInAllianceTooltipContext => _playerIsAlreadyInAllianceTooltipContext;
    public LocaleTextContext NoPermissionToInviteTooltipContext => _noPermissionToInviteTooltipContext;
    public LocaleTextContext AllianceFullContext => _allianceFullContext;
    public LocaleTextContext PlayerAlreadyHasInviteTooltipContext => _playerAlreadyHasInviteTooltipContext;
}
