namespace Vantro.Orvex.Alliances;

/// <summary>
/// Leads to a screen of alliances. What its screen needs a derived one writes into <see cref="_allianceSectionContext"/> in
/// <see cref="SectionDirectorBase.OnSectionEnterPrepareActivate"/>, after the base: the screen hears of all of it at once.
/// </summary>
public class AllianceBaseDirector : SectionDirectorLoadAndShow
{
    [Stored(Optional = true)] LocaleTextContext[] _tabLocaleContexts = [];

    /// <summary>One for each tab.</summary>
    [Stored(Optional = true)] PipTypeFilter[] _tabPipTypeFilters = [];

    /// <summary>Whatever alliance was looked at before, from wherever the player comes.</summary>
    [Stored] bool _isAboutOwnAlliance;

    protected AllianceSectionContext _allianceSectionContext = null!;

    protected override object? InitializeLocalContext(SectionStorage storage) => AllianceManager.Instance.GetSharedContext<AllianceSectionContext>();

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterPrepareActivate(status, storage, ref answer))
            return false;
        _allianceSectionContext = (AllianceSectionContext)_context!;
        _allianceSectionContext.IsPreparingData = true;
        return true;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (_isAboutOwnAlliance && LocalPlayer.Alliance is { } own)
            _allianceSectionContext.Profile = own;
        _allianceSectionContext.Profile ??= _allianceSectionContext.ScratchProfile;
        _allianceSectionContext.CreateTabs(_tabLocaleContexts, _tabPipTypeFilters);
        if (!base.OnSectionEnterActivate(status, storage, ref answer))
            return false;
        _allianceSectionContext.IsPreparingData = false;
        return Say(CheckFeedback.Ok, ref answer);
    }
}
