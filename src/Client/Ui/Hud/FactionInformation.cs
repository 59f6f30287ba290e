/*
 * Follows the navigation camera while enabled and shows a solar system's name, its ruling faction
 * and the player's standing there. ShowSystemInformation looks up the node and its faction, then
 * ShowName and ShowStanding fill in their parts. The faction stays null if none is found, and that
 * reads as neutral space. Most text contexts are kept in fields, and a change of view replaces
 * just their parameters.
 */
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Factions;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.ObjectViewer;
using Vantro.Orvex.TerritoryCapture;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.HUD;

/// <summary>The name of the system on view, who rules there, and how he stands to the player.</summary>
public class FactionInformation : Behaviour
{
    [Stored(Optional = true)] ImageSelector _factionIcon;
    [Stored(Optional = true)] TextLocalizer _sytemName;
    [Stored(Optional = true)] TextLocalizer _factionName;
    [Stored(Optional = true)] TextLocalizer _factionStanding;
    [Stored(Optional = true)] ColourSelector _factionStandingColor;
    [Stored] StarNodeViewerLocaleSettings _localeSettings;

    readonly LocaleTextContext _factionNameContext = new("faction_name_{0}", "factions");
    readonly LocaleTextContext _factionStandingTemplate = new("factions_rank_{0}", "factions");
    readonly LocaleTextContext _neutralSpaceContext = new("navigation_neutral_space", "navigation");
    readonly LocaleTextContext _systemNameTemplate = new("system_with_level", "navigation");

    /// <summary>No faction rules the system that was shown last.</summary>
    public bool IsIndependent { get; private set; }

    public void ShowSystemInformation(NodeAddress address)
    {
        // At any other depth the last system stays on display, and IsIndependent keeps its value.
        if (address.NodeDepth != NodeDepth.SolarSystem)
            return;

        var faction = default(FactionsData);
        if (GameWorldManager.Instance.TryGetGalaxyNode(address, out var node))
        {
            ShowName(node);
            FactionsManager.Instance.TryGetFaction(node.FactionAlignmentID, out faction);
        }

        // True without a faction and also for one with a negative ArtId. Such a faction is still
        // shown by its name, so this isn't the same question as whether the text says neutral
        // space.
        IsIndependent = faction is not { RefId.ArtId: >= 0 };
        if (faction != null)
            _factionNameContext.IdentifierParameters = [faction.RefId.LocaId];
        if (_factionName != null)
            _factionName.SetContext(faction == null ? _neutralSpaceContext : _factionNameContext);
        if (_factionIcon != null)
            _factionIcon.SetIdentifierParams(faction?.RefId.ArtId ?? -1);
        ShowStanding(faction);
    }

    protected override void OnEnabled() => NavigationCameraEvents.DidChangeViewEvent += ShowSystemInformation;

    protected override void OnDisabled() => NavigationCameraEvents.DidChangeViewEvent -= ShowSystemInformation;

    void ShowStanding(FactionsData faction)
    {
        if (_factionStanding == null)
            return;

        // Null without a faction as well as for a faction without a tier. Both hide the text and
        // leave early, so the faction can't be null where the colour is chosen below.
        var tier = faction?.CurrentTierSpec;
        _factionStanding.SceneObject.SetActive(tier != null);
        if (tier == null)
            return;

        _factionStandingTemplate.IdentifierParameters = [tier.IdRefs.LocaId];
        _factionStanding.SetContext(_factionStandingTemplate);
        if (_factionStandingColor != null)
            _factionStandingColor.Identifier = $"standing_{faction.OverallFactionStanding}";
    }

    void ShowName(GalaxyNode node)
    {
        if (_sytemName == null)
            return;

        // Made anew for each system, so that the id is written into this context and not into the
        // one that the settings hold.
        var star = new LocaleTextContext(_localeSettings.StarName) { IdentifierParameters = [node.TranslationId] };
        // A system that belongs to a territory shows its bare name, without the level.
        if (TerritoryCaptureManager.Instance.TryGetTerritoryForSystem(node.ID, out _))
        {
            _sytemName.SetContext(star);
            return;
        }

        // The star's name goes into another text as a parameter, so it has to be turned into
        // finished words first. The name comes before the level.
        _systemNameTemplate.TextParameters = [LocaleUtilities.Localize(star, false, false), node.Level];
        _sytemName.SetContext(_systemNameTemplate);
    }
}
