using System.Collections;

namespace Vantro.Client.Sections;

/// <summary>The first section of a game session, and changes that are asked for as data.</summary>
public partial class SectionManager
{
    readonly SectionData _defaultStartingSectionData = new() { Section = SectionID.Starbase_Exterior };
    SectionData? _overrideStartingSection = Hub.Bequest.Place;

    /// <summary>Null again once the player is there.</summary>
    SectionData? _placeOnTheWay;

    public SectionData DefaultStartingSectionData => _defaultStartingSectionData;

    /// <summary>Where the next session begins; null for at home.</summary>
    internal SectionData? PlaceToComeBackTo => _overrideStartingSection ?? _placeOnTheWay;

    public bool FirstSectionOverridden => _overrideStartingSection != null;

    public bool TriggerDefaultSection() => TriggerSectionChange(DefaultStartingSectionData);

    /// <summary>Whoever is in the section already is led on to what the data names.</summary>
    public bool TriggerSectionChange(SectionData sectionData)
    {
        if (sectionData.Parameter is DeepLinkContext context)
            return context.DeepLink != null && context.DeepLink.Trigger(context.Parameter);

        if (sectionData.Section != SectionID.Navigation_System && sectionData is not { Section: SectionID.Navigation_Galaxy, Parameter: null })
            return TriggerSectionChange(sectionData.Section, sectionData.Parameter, sectionData.Force, allowSameSection: sectionData.Parameter != null);

        const long home = -1;
        NavigationSectionManager.ChangeNavigationSection(
            sectionData.Section, sectionData.Parameter is long systemId ? systemId : home);
        return true;
    }

    /// <summary>Only a core section can come first; another one waits until the player has arrived in the game.</summary>
    public SectionData GetStartingSectionData()
    {
        if (TutorialManager.Instance.GetFirstSectionOverride() is { } wantedByTutorial)
            return wantedByTutorial;

        if (_overrideStartingSection is not { } data || !Utils.IsCoreSection(data.Section))
            return _defaultStartingSectionData;

        (_overrideStartingSection, _placeOnTheWay) = (null, data);
        return data;
    }

    public bool OverrideFirstSection(SectionData sectionData)
    {
        _overrideStartingSection = null;
        if (!TutorialManager.IsTutorialCompleted())
            return false;

        if (Utils.IsAppInitSection(sectionData.Section))
        {
            Debug.LogError($"Cannot override starting section with the App Init sections! ({sectionData}).");
            return false;
        }

        _overrideStartingSection = sectionData;
        return true;
    }

    /// <summary>The next session begins where the player is now: on the map, or in that half of the station.</summary>
    public void ComeBackHere()
    {
        var place = Utils.IsCoreSection(CurrentSection) ? CurrentSection : _history.FindLast(Utils.IsCoreSection);
        if (place != SectionID.AppInit)
            OverrideFirstSection(new SectionData { Section = place, Parameter = place == SectionID.Navigation_System ? NavigationManager.Current.ViewData.ViewingAddress.System : null });
    }

    public IEnumerator ChangeIntoStartingSection()
    {
        var data = GetStartingSectionData();
        if (IsSectionChangeInProgress)
            yield return _waitForSectionChange;

        TriggerSectionChange(data);
        yield return _waitForSectionChange;
        _placeOnTheWay = null;

        if (TutorialManager.IsTutorialCompleted() && _overrideStartingSection is { } later)
        {
            TriggerSectionChange(later);
            yield return _waitForSectionChange;
        }

        _overrideStartingSection = null;
    }
}
