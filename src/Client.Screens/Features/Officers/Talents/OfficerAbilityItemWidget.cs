/*
 * Shows one ability with its numbers, the gain of the next rank, a tooltip, and an icon for the
 * ability or for the state of the seat. Binding subscribes to the ability's change flags and
 * release unsubscribes; in between, a rank change asks for a refresh. SetWidgetData passes the
 * work on to Describe, ShowGain, ShowTooltip and SetIconDisplayed. The texts take their numbers
 * from Value and Chance, which choose between base and current ones.
 */
namespace Vantro.Orvex.Officers;

/// <summary>What an officer can do: its name, how much it is now, and what the next rank adds. A seat without an officer tells whether it can have one.</summary>
public class OfficerAbilityItemWidget : Widget<OfficerAbilityItemContext>
{
    /// <summary>
    /// Tested as a bit in OnAbilityReactiveEvent: flags of 3 count as a rank change, flags of 1
    /// don't.
    /// </summary>
    const int RankChanged = 2;

    static readonly int Index = NameHash.Of("Index");

    [Stored] OfficersLocaleSettings _localeSettings;

    /// <summary>Shows what it is worth at its first step.</summary>
    [Stored] bool _showBaseValue;

    /// <summary>Hears what kind of ability it is.</summary>
    [Stored(Optional = true)] Animator? _animator;
    [Stored] ImageSelector _icon;
    [Stored(Optional = true)] TextLocalizer? _name;
    [Stored(Optional = true)] TextLocalizer? _description;
    [Stored(Optional = true)] TextLocalizer? _nextRank;
    [Stored(Optional = true)] TooltipTrigger? _toolTip;
    [Stored(Optional = true)] InteractionEffectTrigger? _interactionEffectTrigger;
    [Stored(Optional = true)] SceneObject? _lockedIcon;
    [Stored(Optional = true)] SceneObject? _emptyIcon;

    /// <summary>Shown when the officer can do nothing in that seat.</summary>
    [Stored(Optional = true)] SceneObject? _occupiedIcon;

    /// <summary>Stands in place of the words where there is no ability.</summary>
    [Stored(Optional = true)] SceneObject? _requirementDisplay;

    /// <summary>A seat that doesn't exist takes no room, and a locked one neither where nothing shows that.</summary>
    [Stored(Optional = true)] LayoutElement? _layoutElement;
    /// <summary>
    /// Serves as a pattern, like the percentage one below: ShowGain builds a new context from it
    /// for each gain.
    /// </summary>
    [Stored] LocaleTextContext _singleValueContext = new("officer_gain_value", OfficersLocaleSettings.OfficersCategory) { OverrideBaseIdentifier = true };
    [Stored]
    LocaleTextContext _percentageValueContext = new("officer_gain_share", OfficersLocaleSettings.OfficersCategory)
    {
        OverrideBaseIdentifier = true, OverrideNumberSettings = true, TruncateDecimals = false, UseCultureVariant = true
    };

    /// <summary>
    /// Neither this nor Chance checks BuffData for null, so they may be read only once an ability
    /// is known to be there.
    /// </summary>
    double Value => _showBaseValue ? m_context.BuffData!.BaseValue : m_context.BuffData!.Value;
    float Chance => _showBaseValue ? m_context.BuffData!.BaseChance : m_context.BuffData!.Chance;

    protected override void OnDidBindContext()
    {
        m_context.BuffData?.DirtyFlagsObservable.Subscribe(OnAbilityReactiveEvent);
        // && binds before ||, so an empty ability keeps its room whatever its state. For the other
        // types the state decides, and LockedByLevel keeps the room only if there is a _lockedIcon
        // to show for it.
        if (_layoutElement != null)
            _layoutElement.SceneObject.SetActive(m_context.IsEmptyAbility
                || m_context.LockedState != OfficerAbilityItemContext.State.LockedForever
                && (_lockedIcon != null || m_context.LockedState != OfficerAbilityItemContext.State.LockedByLevel));
        RefreshAppearance();
    }

    protected override void OnAboutToReleaseContext() => m_context.BuffData?.DirtyFlagsObservable.Unsubscribe(OnAbilityReactiveEvent);

    protected override void SetWidgetData()
    {
        var ability = m_context.BuffData;
        _animator.SetIntegerSafe(Index, m_context.AbilityTypeIndex);
        _name.SetShown(ability != null);
        _description.SetShown(ability != null);
        if (_requirementDisplay != null)
            _requirementDisplay.SetActive(ability == null);
        if (ability != null)
            Describe(ability);
        // Runs without an ability too: the type test inside fails on null, and that hides the
        // gain.
        ShowGain();
        ShowTooltip(ability);
        SetIconDisplayed();
    }

    protected override void ClearWidgetData()
    {
        _icon.ClearIdentifierParams();
        if (_name != null)
            _name.ClearIdentifierParams();
        if (_description != null)
            _description.ClearIdentifierParams();
        _nextRank.SetShown(false);
        // Null switches off the interaction effect and the tooltip, and takes away the tooltip's
        // texts.
        ShowTooltip(null);
    }

    void Describe(IBuffData ability)
    {
        object[] id = [ability.LocaId];
        if (_name != null)
            _name.SetContext(new LocaleTextContext(_localeSettings.AbilityName) { IdentifierParameters = id });
        if (_description != null)
            _description.SetContext(new LocaleTextContext(_localeSettings.GetAbilityDescription(false)) { IdentifierParameters = id, TextParameters = [(float)Value, Chance] });
    }

    /// <summary>Shows what a captain's manoeuvre gains: it has no ranks, and grows with whoever sits beside them.</summary>
    void ShowGain()
    {
        // A gain needs a BuffData whose rank is below MaxRank and differs from OverallMaxRank.
        // Rank 3 with MaxRank 5 and OverallMaxRank 0 shows one; Rank 5, or an OverallMaxRank of 3,
        // hides it. The ability type plays no part, so a captain's manoeuvre is judged by its
        // ranks like any other.
        var hasGain = m_context.BuffData is BuffData ranked && ranked.Rank != m_context.OverallMaxRank && ranked.Rank < ranked.MaxRank;
        _nextRank.SetShown(hasGain);
        if (_nextRank == null || !hasGain)
            return;

        // The cast can't fail, since hasGain is true only for a BuffData.
        var ability = (BuffData)m_context.BuffData!;
        // RankedType decides whether chances or values are compared. At Rank 3, with a Value of 10
        // and 12 from GetValueAtRank(4), the gain is 2.
        var gain = ability.RankedType == BuffRankedValueType.Chance ? ability.GetChanceAtRank(ability.Rank + 1) - Chance : ability.GetValueAtRank(ability.Rank + 1) - Value;
        _nextRank.SetContext(new LocaleTextContext(ability.ShowPercentage ? _percentageValueContext : _singleValueContext) { TextParameters = [(float)gain] });
    }

    void ShowTooltip(IBuffData? ability)
    {
        // Set before the early return, so that the effect follows the ability even where there is
        // no tooltip.
        if (_interactionEffectTrigger != null)
            _interactionEffectTrigger.Enabled = ability != null;
        if (_toolTip == null)
            return;

        _toolTip.Enabled = ability != null;
        _toolTip.Header = ability == null ? null : _localeSettings.GetAbilityTitle(m_context.AbilityTypeIndex);
        _toolTip.Description = ability == null ? null : new LocaleTextContext(_localeSettings.AbilityFullDescription)
        {
            IdentifierParameters = [ability.LocaId],
            TextParameters = OfficerUtils.GetAbilityTextParameters(ability, Value, Chance)
        };
    }

    void SetIconDisplayed()
    {
        var (state, ability) = (m_context.LockedState, m_context.BuffData);
        // True for Empty, NoAbility and Occupied. At most one of the four icons is shown, and none
        // for a seat that is LockedForever or for an empty ability.
        var isSeat = !m_context.IsEmptyAbility && state is not (OfficerAbilityItemContext.State.LockedForever or OfficerAbilityItemContext.State.LockedByLevel);
        // Below deck, a missing ability makes way for the empty or occupied icon. The other types
        // keep the main icon even without an ability.
        var hasIcon = isSeat && (ability != null || !m_context.IsBelowDeckAbility);
        _icon.SetShown(hasIcon);
        Show(_lockedIcon, !m_context.IsEmptyAbility && state == OfficerAbilityItemContext.State.LockedByLevel);
        Show(_emptyIcon, isSeat && !hasIcon && state == OfficerAbilityItemContext.State.Empty);
        Show(_occupiedIcon, isSeat && !hasIcon && state == OfficerAbilityItemContext.State.NoAbility);
        if (!hasIcon)
            return;

        // The ability can be null here only for types other than below deck; clearing then drops
        // the art of the ability shown before.
        if (ability != null)
            _icon.SetIdentifierParams(ability.ArtId);
        else
            _icon.ClearIdentifierParams();
    }

    static void Show(SceneObject? icon, bool isShown)
    {
        if (icon != null)
            icon.SetActive(isShown);
    }

    void OnAbilityReactiveEvent(int flags)
    {
        if ((flags & RankChanged) != 0)
            RefreshAppearance();
    }
}
