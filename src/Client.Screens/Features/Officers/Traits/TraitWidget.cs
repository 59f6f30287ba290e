/*
 * Shows an officer's trait with its name, level and progress bar, and tells an animator which
 * state it is in. SetWidgetData only reads the progress numbers, so they are brought up to date on
 * binding and again on each ActiveTraits event before the refresh. Release ends the subscription
 * made on binding.
 */
namespace Vantro.Orvex.AwayTeams;

/// <summary>A trait of an officer, and how well it is learnt.</summary>
public class TraitWidget : Widget<OfficerTraitsDataContext>, IDataContextProvider
{
    static readonly int State = NameHash.Of("State");

    [Stored] OfficersLocaleSettings _localeSettings;
    [Stored] Animator _animator;
    [Stored] TextLocalizer _name;
    [Stored] TextLocalizer _level;
    [Stored] SimpleProgressBarWidget _progressBar;

    /// <summary>
    /// The animator gets these as integers, from 0 for Locked to 3 for Maxed, so a new order would
    /// change what it is told.
    /// </summary>
    public enum TraitState
    {
        Locked, ReadyToUnlock, Upgradeable, Maxed
    }

    protected override void OnDidBindContext()
    {
        m_context.UpdateCurrentProgressData();
        m_context.Officer.DirtyFlagsObservable.Subscribe(OnContextReactiveEventCallback, Officer.DirtyFlagsConsts.ActiveTraits);
    }

    protected override void OnAboutToReleaseContext() => m_context.Officer.DirtyFlagsObservable.Unsubscribe(OnContextReactiveEventCallback);

    protected override void SetWidgetData()
    {
        // With no spec list, or one too short for this index, the name is left as it is.
        if (m_context.Index < (m_context.Officer.OfficerTraitsSpec?.Count ?? 0))
            _name.SetIdentifierParams(m_context.Officer.OfficerTraitsSpec![m_context.Index].IdRefs.LocaId);

        // HasRequiredRank can also hold for a trait already learnt, so it is asked last. The
        // second trait at level 2 of 5, with the first one maxed, meets both conditions and has to
        // come out as Upgradeable.
        var state = m_context.IsMaxedOut ? TraitState.Maxed : m_context.IsUpgradable ? TraitState.Upgradeable : m_context.HasRequiredRank ? TraitState.ReadyToUnlock : TraitState.Locked;
        _animator.SetIntegerSafe(State, (int)state);
        _progressBar.Present(this, m_context.CurrentTraitProgressData);
        var (level, most) = (m_context.CurrentTraitProgressData.CurrentValue, m_context.CurrentTraitProgressData.MaxValue);
        if (state == TraitState.Maxed)
            _level.SetContext(new LocaleTextContext(_localeSettings.TraitMaxLevelTextContext) { TextParameters = [most] });
        else if (state == TraitState.Upgradeable)
            _level.SetContext(new LocaleTextContext(_localeSettings.TraitUpgradableTextContext) { TextParameters = [level, most] });
    }

    protected override void ClearWidgetData() => _progressBar.Drop();

    void OnContextReactiveEventCallback(int dirtyFlags)
    {
        m_context.UpdateCurrentProgressData();
        RefreshAppearance();
    }
}
