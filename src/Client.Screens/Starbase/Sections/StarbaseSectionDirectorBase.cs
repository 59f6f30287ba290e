/*
 * Loads one half of the station, named by Half, and holds entry back until the half and the widget
 * pools are ready. Preload asks for both early; OnSectionEnterCheckReadyToActivate asks again and
 * reports whether they stand. Subclasses call Arrive on activation, which looks up the previous
 * section in _sectionAnimations and moves the camera. The sections that may follow are gathered
 * once in _possibleNextSections, which CheckIfNextSectionsWasCorrect compares with where the
 * player really went.
 */
using System;
using System.Collections.Generic;
using Rig = Vantro.Client.CameraController.CameraController;
using Utils = Vantro.Client.Sections.Utils;

namespace Vantro.Orvex.Starbase;

/// <summary>Shows one half of the station, as soon as all of it stands.</summary>
public abstract class StarbaseSectionDirectorBase : SectionDirectorLoadAndShow
{
    [Stored] MainSceneDirectorHelper _mainSceneDirectorHelper;
    [Stored(Optional = true)] SectionAnimation[] _sectionAnimations = [];

    HashSet<SectionID>? _possibleNextSections;

    /// <summary>How the camera comes from another section.</summary>
    [Serializable]
    public class SectionAnimation
    {
        [Stored] public SectionID SectionID;

        /// <summary>Whether the section begins at the half's default view, and the half's music once the camera is there.</summary>
        [Stored] public bool UseStarbaseSectionManager;
        [Stored(Optional = true)] public Transition? CameraTransition;
    }

    protected abstract StarbaseModuleSection Half { get; }

    protected override bool HasOneScreen => true;

    protected static StarbaseManager Station => StarbaseManager.Instance;

    protected override object InitializeLocalContext(SectionStorage storage) => new ModuleDataContext(Station, null);

    public override void CheckIfNextSectionsWasCorrect(SectionStatus status)
    {
        // Before GetPossibleNextSections has run the set is null, which counts as not containing
        // the section. Steps back and core sections aren't reported.
        if (!status.isGoBackStep && _possibleNextSections?.Contains(status.NextSection) != true && !Utils.IsCoreSection(status.NextSection))
            Debug.LogErrorFormat((int)OrvexLogGroups.SectionManager,
                "SectionDirector: Section {0} was not added to the preload list of {1}", status.NextSection, status.CurrentSection);
    }

    /// <summary>
    /// Only the interior has the extra condition; for any other next section the base alone
    /// decides.
    /// </summary>
    public override bool IsCurrentSiblingSection(SectionStatus status) =>
        (status.NextSection != SectionID.Starbase_Interior || Station != null && Station.SectionReadyForEntering(StarbaseModuleSection.INTERIOR)) && base.IsCurrentSiblingSection(status);

    protected override void GetPossibleNextSections(HashSet<SectionID> sections)
    {
        // The base and the helper are asked once; later calls add the stored set.
        if (_possibleNextSections == null)
        {
            base.GetPossibleNextSections(sections);
            sections.UnionWith(_mainSceneDirectorHelper.GetPossibleNextSections());
            _possibleNextSections = [.. sections];
        }

        sections.UnionWith(_possibleNextSections);
    }

    protected override void Preload(SectionStatus status, SectionStorage storage)
    {
        if (Station != null)
        {
            Station.PreloadStarbase(Half);
            Station.FloatyWidgetPopulator.Setup();
        }

        base.Preload(status, storage);
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        // The answer stays NotOk until the last test is reached: && stops at the first part that
        // isn't ready, so the base is asked only when the half and the pools are.
        answer = CheckFeedback.NotOk;
        var station = Station;
        if (station == null)
            return false;

        station.LoadAndCreateStarbase(Half);
        station.FloatyWidgetPopulator.Setup();
        return station.SectionReadyForEntering(Half) && station.FloatyWidgetPopulator.IsPoolsReady() && base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer);
    }

    /// <summary>The next section shows the same screen, which therefore stays.</summary>
    protected override bool OnSectionExitIdle(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (_loadAndShow != null)
        {
            _loadAndShow.Hide();
            if (_loadAndShow.Controller != null)
                _loadAndShow.Controller.ShouldDestroyOnHide = false;
        }

        return base.OnSectionExitIdle(status, storage, ref answer);
    }

    /// <summary>Shows the half, and brings the camera to it by the way that fits where the player comes from.</summary>
    protected void Arrive(SectionID from, Action<bool> showHalf, FrameProvider view)
    {
        var way = Array.Find(_sectionAnimations, entry => entry.SectionID == from);
        // False also when Find found no entry and way is null.
        var isAnimated = way is { UseStarbaseSectionManager: true };
        showHalf(isAnimated);
        if (isAnimated)
            return;

        // Reached in two cases: an entry without the flag brings its CameraTransition, and a
        // section without an entry gives a null one. With the flag set, camera and music are left
        // to showHalf(true).
        Rig.SetFrameProvider(view, way?.CameraTransition, false);
        Station.PlaySoundsOf(Half);
    }
}
