using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Combat;

/// <summary>The ship of a fight and its crew: its name, tier and level, what it is good at, and against whom.</summary>
public class ShipOfficerStatsWidget : Widget<TargetData>
{
    const int RankOfHostiles = 1;

    [Stored(Optional = true)] TextLocalizer? _shipNameLabel;
    [Stored] TextLocalizer _shipTierText;
    [Stored(Optional = true)] TextLocalizer? _levelText;
    [Stored] ShipBonusWidget _shipBonusWidget;
    [Stored] OfficerAbilityItemWidget _captainsAbilityWidget;
    [Stored] OfficerAbilityGroupWidget _officerAbilityGroup;
    [Stored(Optional = true)] DynamicListContainer? _officersAbilityList;
    [Stored] TextLocalizer _goodAgainstLabel;
    [Stored(Optional = true)] Animator? _animator;
    [Stored] LocaleTextContext _shipTier = new("ship_tier", "scanning_information");
    [Stored] LocaleTextContext _shipRarity = new("ship_rarity_{0}", "scanning_information");

    readonly List<Officer> _officerList = [];
    AnimatorParameterInfo _enableShipPowerPramater;
    AnimatorParameterInfo _buffHostilePramater;

    protected override void OnCreated()
    {
        _enableShipPowerPramater = new AnimatorParameterInfo(_animator, "ShowManeuver");
        _buffHostilePramater = new AnimatorParameterInfo(_animator, "BuffHostile");
    }

    protected override void OnDidBindContext()
    {
        var captain = m_context.Captain;
        _captainsAbilityWidget.Present(null, new OfficerAbilityItemContext(captain?.CaptainsManeuver,
            captain == null ? OfficerAbilityItemContext.AbilityType.EmptyAbility : OfficerAbilityItemContext.AbilityType.CaptainsManeuver));
        _officerAbilityGroup.Present(null, m_context.Officers == null ? null : new OfficerAbilityGroupContext(m_context.Officers, m_context.Ship));
        _shipBonusWidget.SetShown(false);
        if (m_context.Hull is { } hull)
        {
            var isHostile = m_context.User is { IsPlayer: false };
            var hasBonus = SpecManager.Instance.GetShipBonusSpecByHull(hull.Id, out var spec);
            _animator.SetParameter(_enableShipPowerPramater, hasBonus);
            _animator.SetParameter(_buffHostilePramater, isHostile);
            if (hasBonus && spec != null)
                _shipBonusWidget.Present(DataProvider, new BuffData(isHostile ? RankOfHostiles : m_context.Ship?.Level ?? 0, spec, null));
        }

        if (_officersAbilityList != null && m_context.Officers != null)
        {
            _officerList.Clear();
            _officerList.AddRange(m_context.Officers.OfType<Officer>());
            _officersAbilityList.ClearAndGenerateContents(null, _officerList);
        }

        _goodAgainstLabel.SetIdentifierParams((int)m_context.GoodAgainstHullType);
    }

    protected override void OnAboutToReleaseContext()
    {
        _shipBonusWidget.Drop();
        _captainsAbilityWidget.Drop();
        _officerAbilityGroup.Drop();
        if (_officersAbilityList != null)
            _officersAbilityList.ClearContents();
    }

    protected override void SetWidgetData()
    {
        if (_shipNameLabel != null)
            _shipNameLabel.SetIdentifierParams(m_context.Hull?.IdRefs.LocaId ?? -1);
        // A player's station has no tier.
        _shipTierText.SetShown(m_context.IsAllianceStarbase || m_context.Hull != null);
        if (m_context.IsAllianceStarbase)
            _shipTierText.SetContext(RarityText(Rarity.Uncommon));
        else if (m_context.Hull is { } hull)
            _shipTierText.SetContext(new LocaleTextContext(_shipTier) { TextParameters = [RarityText(hull.Rarity), System.Math.Max(1, m_context.Ship?.Tier ?? 1)] });
        if (_levelText != null)
            _levelText.SetTextParameters(m_context.TargetLevel == 0 ? "" : m_context.TargetLevel);
    }

    LocaleTextContext RarityText(Rarity rarity) => new(_shipRarity) { IdentifierParameters = [(int)rarity] };
}
