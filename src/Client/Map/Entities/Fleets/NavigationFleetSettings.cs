/*
 * Holds the materials, sprites, curves and strength thresholds that fleets share, and chooses
 * among them by kind, owner, rarity and zoom. The values are stored with the asset and can only be
 * read through the properties. NavigationFleetEntity takes the marker from PipMaterialOf, the
 * rarity material from RarityMaterialsSet.Of and its strength index from ThresholdList. Neither
 * choice of a marker considers a cloak, so callers test that themselves.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Navigation;

/// <summary>What all fleets on the map have in common, in a system and in the galaxy.</summary>
public class NavigationFleetSettings : SettingsAsset
{
    /// <summary>
    /// The null! only quiets the compiler; the value must come from the asset. ColourOf reads the
    /// colour of this one and the next two directly, and would fail on a missing one.
    /// </summary>
    [Stored] Material _playerPipSystemMaterial = null!;
    [Stored] Material _otherPlayerPipMaterial = null!;
    [Stored] Material _sameAlliancePlayerPipMaterial = null!;
    /// <summary>
    /// Serves hostile fleets and also other players whom Enemies includes. ColourOf makes no such
    /// exception: an enemy player at a mine gives it the colour of other players.
    /// </summary>
    [Stored] Material _marauderPipMaterial = null!;
    [Stored] Material _npcPipMaterial = null!;
    [Stored] Material _challengeNpcPipMaterial = null!;
    [Stored] Material _cloakedPipMaterial = null!;
    /// <summary>
    /// GalaxyScaleAt blends from this to _farScaleGalaxy. With the defaults, a zoom of 0.5 gives
    /// 0.2 + (5 - 0.2) * 0.5 = 2.6.
    /// </summary>
    [Stored] float _nearScaleGalaxy = 0.2f;
    [Stored] float _farScaleGalaxy = 5;
    /// <summary>
    /// Turns the zoom into the share of the way between the two scales. float.Lerp doesn't clamp,
    /// so a curve that rises above 1 makes fleets larger than _farScaleGalaxy.
    /// </summary>
    [Stored] Curve _zoomScaleCurve = Curve.Line(0, 0, 1, 1);

    /// <summary>How far a label keeps away from its fleet at each zoom, in shares of the multiplier.</summary>
    [Stored] Curve _scaleZoomUIOffsetCurve = Curve.Line(0, 0, 1, 0);
    /// <summary>
    /// The curve above gives only shares of this, so at 0 the labels keep no distance at any zoom.
    /// </summary>
    [Stored] float _uiOffsetCurveMultiplier;
    /// <summary>
    /// Used with a fleet's strength to find the index that the mesh selector gets.
    /// </summary>
    [Stored] List<NavigationFleetStrengthParameters> _thresholdList = NavigationFleetStrengthParameters.Defaults();
    /// <summary>
    /// Optional like the four below: any of them can be null, and who reads them must expect it.
    /// </summary>
    [Stored(Optional = true)] Sprite? _rareGlow;
    [Stored(Optional = true)] Sprite? _epicGlow;
    [Stored(Optional = true)] Sprite? _uncommonHealthBarBG;
    [Stored(Optional = true)] Sprite? _rareHealthBarBG;
    [Stored(Optional = true)] Sprite? _epicHealthBarBG;
    [Stored] RarityMaterialsSet _rarityMaterials = new();

    /// <summary>
    /// This and the other properties hand out the asset's own objects and not copies, so a change
    /// made to one reaches whatever else uses it.
    /// </summary>
    public Material PlayerPipSystemMaterial => _playerPipSystemMaterial;
    public Material OtherPlayerPipMaterial => _otherPlayerPipMaterial;
    public Material SameAlliancePlayerPipMaterial => _sameAlliancePlayerPipMaterial;
    public Material MarauderPipMaterial => _marauderPipMaterial;
    public Material NpcPipMaterial => _npcPipMaterial;
    public Material ChallengeNpcPipMaterial => _challengeNpcPipMaterial;
    /// <summary>
    /// Left out of PipMaterialOf: GetFarFleetMaterial takes it first, for a cloaked fleet that
    /// isn't detected.
    /// </summary>
    public Material CloakedMaterial => _cloakedPipMaterial;
    public float NearScaleGalaxy => _nearScaleGalaxy;
    public float FarScaleGalaxy => _farScaleGalaxy;
    public Curve ZoomScaleCurve => _zoomScaleCurve;
    public Curve ZoomScaleUIOffsetCurve => _scaleZoomUIOffsetCurve;
    public float UiOffsetCurveMultiplier => _uiOffsetCurveMultiplier;
    /// <summary>
    /// The list itself, which a caller could alter for all fleets at once.
    /// </summary>
    public List<NavigationFleetStrengthParameters> ThresholdList => _thresholdList;
    public Sprite? RareGlow => _rareGlow;
    public Sprite? EpicGlow => _epicGlow;
    public Sprite? UncommonHealthBarBg => _uncommonHealthBarBG;
    public Sprite? RareHealthBarBg => _rareHealthBarBG;
    public Sprite? EpicHealthBarBg => _epicHealthBarBG;
    public RarityMaterialsSet RarityMaterials => _rarityMaterials;

    /// <summary>How large a fleet is in the galaxy.</summary>
    public float GalaxyScaleAt(float normalizedZoom) => float.Lerp(_nearScaleGalaxy, _farScaleGalaxy, _zoomScaleCurve.At(normalizedZoom));

    /// <summary>Chooses by its kind and its owner. Null for kinds that have no marker of their own.</summary>
    public Material? PipMaterialOf(FleetDeployedData fleet) => fleet.FleetType switch
    {
        DeployedFleetType.Player when fleet.IsLocalPlayer => _playerPipSystemMaterial,
        DeployedFleetType.Player when fleet.AllianceProfile is { OwnAlliance: true } => _sameAlliancePlayerPipMaterial,
        DeployedFleetType.Player => Enemies.Include(fleet) ? _marauderPipMaterial : _otherPlayerPipMaterial,
        DeployedFleetType.Marauder => _marauderPipMaterial,
        DeployedFleetType.NpcInstantiated => _npcPipMaterial,
        DeployedFleetType.Challenge => _challengeNpcPipMaterial,
        _ => null
    };

    /// <summary>A mine has the colour of whoever is there, also while they fight the player for it. Null for a free one.</summary>
    public Color? ColourOf(MiningNodeData? mine) => mine?.Holder is not { } fleet ? null
        : (fleet.IsLocalPlayer ? _playerPipSystemMaterial : fleet.AllianceProfile is { OwnAlliance: true } ? _sameAlliancePlayerPipMaterial : _otherPlayerPipMaterial).Color;

    [Serializable]
    public class RarityMaterialsSet
    {
        [Stored(Optional = true)] Material? _common;
        [Stored(Optional = true)] Material? _uncommon;
        [Stored(Optional = true)] Material? _rare;
        [Stored(Optional = true)] Material? _epic;
        /// <summary>
        /// For rarities other than the four above. It doesn't step in for one of them that is
        /// unset.
        /// </summary>
        [Stored(Optional = true)] Material? _default;

        public Material? Common => _common;
        public Material? Uncommon => _uncommon;
        public Material? Rare => _rare;
        public Material? Epic => _epic;
        public Material? Default => _default;

        /// <summary>
        /// Null if the matching material is unset: with no _rare, a rare ship gets null and not
        /// _default. For a fleet without a hull, the entity asks with the enum's default value.
        /// </summary>
        public Material? Of(Rarity rarity) => rarity switch
        {
            Rarity.Common => _common,
            Rarity.Uncommon => _uncommon,
            Rarity.Rare => _rare,
            Rarity.Epic => _epic,
            _ => _default
        };
    }
}
