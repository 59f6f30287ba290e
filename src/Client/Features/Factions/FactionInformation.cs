#nullable disable
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Factions;
using Vantro.Orvex.Navigation;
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

    readonly LocaleTextContext _factionStandingTemplate = new("factions_rank_{0}", "factions");

    /// <summary>No faction rules the system that was shown last.</summary>
    public bool IsIndependent { get; private set; }

    public void ShowSystemInformation(NodeAddress address)
    {
        if (address.NodeDepth != NodeDepth.SolarSystem)
            return;

        var faction = default(FactionsData);
        if (GameWorldManager.Instance.TryGetGalaxyNode(address, out var node))
        {
            ShowName(node);
            faction = SystemWords.FactionOf(node);
        }

        IsIndependent = faction is not { RefId.ArtId: >= 0 };
        if (_factionName != null)
            _factionName.SetContext(SystemWords.NameOf(faction));
        _factionIcon.SetShown(faction != null);
        if (_factionIcon != null && faction != null)
            _factionIcon.SetIdentifierParams(faction.RefId.ArtId);
        ShowStanding(faction);
    }

    protected override void OnEnabled() => NavigationCameraEvents.DidChangeViewEvent += ShowSystemInformation;

    protected override void OnDisabled() => NavigationCameraEvents.DidChangeViewEvent -= ShowSystemInformation;

    void ShowStanding(FactionsData faction)
    {
        if (_factionStanding == null)
            return;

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
        if (_sytemName != null)
            _sytemName.SetContext(TerritoryCaptureManager.Instance.TryGetTerritoryForSystem(node.ID, out _) ? SystemWords.StarOf(node) : SystemWords.StarAndLevelOf(node));
    }
}
