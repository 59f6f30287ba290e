/*
 * Gathers news of fleets and courses in one of two sets of lists and hands them to
 * DeploymentEvents when FireEvents is called. FireEvents first swaps the sets, so that what
 * listeners add goes into the other one, then announces the full set and clears it. Most kinds
 * drop repeats through Once, and entries and exits are grouped by system in FleetsBySystem.
 * Clearing also disposes of courses that were replaced or removed, so neither the lists nor those
 * courses may be used after the announcement.
 */
using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// Collects what happens to fleets and courses in a frame, and announces each kind once, in an order that listeners rely on.
/// What they add meanwhile waits for the next frame.
/// </summary>
public class FleetEventContainer
{
    /// <summary>
    /// Only the starting size of the lists; more systems still fit.
    /// </summary>
    const int ConcurrentSystemCapacity = 6;

    readonly Announcements _first;
    readonly Announcements _second;
    /// <summary>
    /// Either _first or _second, whichever isn't being announced.
    /// </summary>
    Announcements _collected;

    /// <summary>The last one that was planned towards a fleet. It outlives the frames until somebody clears it.</summary>
    CourseData? _prescanPlannedCourse;

    public FleetEventContainer(int capacity)
    {
        _first = new Announcements(capacity);
        _second = new Announcements(capacity);
        _collected = _first;
    }

    public void AddFleetAdded(FleetDeployedData fleet) => _collected.FleetsAdded.Add(fleet);
    public void AddFleetDisposed(FleetDeployedData fleet) => _collected.FleetsDisposed.Add(fleet);
    public void AddFleetUpdated(FleetDeployedData fleet) => _collected.FleetsUpdated.Add(fleet);
    public void AddPlayerFleetUpdated(FleetDeployedData fleet) => _collected.PlayerFleetsUpdated.Add(fleet);
    public void AddFleetStateChanged(FleetDeployedData fleet) => _collected.StateChangedFleets.Add(fleet);
    public void AddFleetBattleStarted(FleetDeployedData fleet) => _collected.FleetsStartedBattle.Add(fleet);
    public void AddFleetBattleEnded(FleetDeployedData fleet) => _collected.FleetsEndedBattle.Add(fleet);
    public void AddFleetTargetStart(long fleetId) => _collected.FleetsTargetStarted.Add(fleetId);
    public void AddFleetTargetEnd(long fleetId) => _collected.FleetsTargetEnded.Add(fleetId);
    public void AddCourseStarted(CourseData course) => _collected.CoursesStarted.Add(course);
    public void AddCourseRemoved(CourseData course) => _collected.CoursesRemoved.Add(course);
    public void AddFleetEnterSystem(NodeAddress address, FleetDeployedData fleet) => _collected.FleetsEntered.Add(address.System, fleet);
    public void AddFleetExitSystem(NodeAddress address, FleetDeployedData fleet) => _collected.FleetsExited.Add(address.System, fleet);

    /// <summary>Keeps a course; the same one may stand there twice.</summary>
    public void AddCourseTargetCloaked(CourseData course) => _collected.CourseTargetsEnteredCloaked.Add(course);

    public void AddCoursePlanned(CourseData course)
    {
        // A course already planned in this frame changes nothing, and one without a target fleet
        // leaves the prescan course as it was.
        if (_collected.CoursesPlanned.Add(course) && course.TargetDeployedFleetId.HasValue)
            _prescanPlannedCourse = course;
    }

    /// <summary>The first change of a course in a frame counts.</summary>
    public void AddCourseChanged(CourseData oldCourse, CourseData newCourse)
    {
        // Both lists grow together, so that the old and new course of a change share an index. If
        // A changes to B and then A to C in one frame, only A and B are kept.
        if (_collected.CoursesChangedRemoved.Add(oldCourse))
            _collected.CoursesChangedStarted.Add(newCourse);
    }

    public void ClearPrescanCourse()
    {
        if (_prescanPlannedCourse == null)
            return;

        // Announced as ended with the next FireEvents, and disposed of after that if it asks for
        // it.
        AddCourseRemoved(_prescanPlannedCourse);
        _prescanPlannedCourse = null;
    }

    /// <summary>
    /// Not to be called by a listener: the inner call would make the set that is still being
    /// announced the collecting one again, and what is added to it would be cleared unheard.
    /// </summary>
    public void FireEvents()
    {
        var news = _collected;
        // Swapped before anything is announced, as a listener that adds news would otherwise
        // change a list while others go through it.
        _collected = news == _first ? _second : _first;
        try
        {
            news.Fire();
        }
        finally
        {
            // Runs even if a listener throws. The rest of that set is then lost, but it isn't
            // announced a second time in a later frame.
            news.Clear();
        }
    }

    /// <summary>
    /// Drops all news unannounced, from both sets. Courses waiting there are still disposed of by
    /// the same rules as after an announcement.
    /// </summary>
    public void Clear()
    {
        _first.Clear();
        _second.Clear();
        _prescanPlannedCourse = null;
    }

    /// <summary>Keeps things in the order in which they came, none of them twice.</summary>
    sealed class Once<T>(int capacity)
    {
        readonly HashSet<T> _known = new(capacity);

        /// <summary>
        /// Listeners get this very list, and it is emptied after the announcement, so whoever needs
        /// the items longer must copy them. Add through Once only, or _known no longer fits.
        /// </summary>
        public List<T> Items { get; } = new(capacity);

        /// <summary>
        /// False for a repeat, which keeps its first place. Callers use the answer to skip work
        /// that belongs to the first one.
        /// </summary>
        public bool Add(T item)
        {
            bool isNew = _known.Add(item);
            if (isNew)
                Items.Add(item);
            return isNew;
        }

        public void Clear()
        {
            _known.Clear();
            Items.Clear();
        }
    }

    sealed class Announcements(int capacity)
    {
        public readonly Once<CourseData> CoursesPlanned = new(capacity);
        public readonly Once<CourseData> CoursesStarted = new(capacity);
        public readonly Once<CourseData> CoursesRemoved = new(capacity);
        public readonly Once<CourseData> CoursesChangedRemoved = new(capacity);
        /// <summary>
        /// No Once here: dropping a repeated new course would shift the pairs with
        /// CoursesChangedRemoved. AddCourseChanged does the check by the old course.
        /// </summary>
        public readonly List<CourseData> CoursesChangedStarted = new(capacity);
        public readonly List<CourseData> CourseTargetsEnteredCloaked = new(capacity);
        public readonly Once<FleetDeployedData> FleetsAdded = new(capacity);
        public readonly Once<FleetDeployedData> FleetsDisposed = new(capacity);
        public readonly Once<FleetDeployedData> FleetsUpdated = new(capacity);
        public readonly Once<FleetDeployedData> StateChangedFleets = new(capacity);
        public readonly Once<FleetDeployedData> FleetsStartedBattle = new(capacity);
        public readonly Once<FleetDeployedData> FleetsEndedBattle = new(capacity);
        public readonly Once<FleetDeployedData> PlayerFleetsUpdated = new(DeploymentService.LocalPlayerFleetCapacity);
        public readonly Once<long> FleetsTargetStarted = new(capacity);
        public readonly Once<long> FleetsTargetEnded = new(capacity);
        public readonly FleetsBySystem FleetsEntered = new();
        public readonly FleetsBySystem FleetsExited = new();

        /// <summary>
        /// Listeners rely on this order. Fleets are added before anything else is said of them, old
        /// courses end before new ones start, a target's end comes before a new start, and disposal
        /// follows the other news of fleets.
        /// </summary>
        public void Fire()
        {
            Announce(FleetsAdded, DeploymentEvents.TriggerFleetsAddedEvent);
            Announce(FleetsUpdated, DeploymentEvents.TriggerFleetsUpdatedEvent);
            Announce(PlayerFleetsUpdated, DeploymentEvents.TriggerPlayerFleetsUpdatedEvent);
            FleetsEntered.Announce(DeploymentEvents.TriggerFleetsEnterSystemEvent);
            FleetsExited.Announce(DeploymentEvents.TriggerFleetsExitSystemEvent);
            Announce(StateChangedFleets, DeploymentEvents.TriggerFleetStateChangeEvent);
            Announce(CoursesRemoved, DeploymentEvents.TriggerCourseEndEvent);
            // One count is enough, since both lists have the same length.
            if (CoursesChangedStarted.Count > 0)
                DeploymentEvents.TriggerCourseChangeEvent(CoursesChangedRemoved.Items, CoursesChangedStarted);
            Announce(CoursesPlanned, DeploymentEvents.TriggerCoursePlannedEvent);
            Announce(CoursesStarted, DeploymentEvents.TriggerCourseStartEvent);
            Announce(FleetsStartedBattle, DeploymentEvents.TriggerBattleStartEvent);
            Announce(FleetsEndedBattle, DeploymentEvents.TriggerBattleEndEvent);
            Announce(FleetsTargetEnded, DeploymentEvents.TriggerFleetsTargetedEndEvent);
            Announce(FleetsTargetStarted, DeploymentEvents.TriggerFleetsTargetedStartEvent);
            Announce(FleetsDisposed, DeploymentEvents.TriggerFleetsDisposedEvent);
            Announce(CourseTargetsEnteredCloaked, DeploymentEvents.TriggerCourseTargetsCloakedEvent);
        }

        public void Clear()
        {
            CoursesPlanned.Clear();
            CoursesStarted.Clear();
            CoursesChangedStarted.Clear();
            CourseTargetsEnteredCloaked.Clear();

            // A replaced course is disposed of in any case, a removed one only if ShouldDispose
            // says so. Both loops must run before their lists are cleared, or the courses would be
            // forgotten undisposed.
            foreach (var course in CoursesChangedRemoved.Items)
                course.Dispose();
            CoursesChangedRemoved.Clear();
            foreach (var course in CoursesRemoved.Items)
                if (course.ShouldDispose)
                    course.Dispose();
            CoursesRemoved.Clear();

            FleetsAdded.Clear();
            FleetsDisposed.Clear();
            FleetsUpdated.Clear();
            PlayerFleetsUpdated.Clear();
            StateChangedFleets.Clear();
            FleetsEntered.Clear();
            FleetsExited.Clear();
            FleetsStartedBattle.Clear();
            FleetsEndedBattle.Clear();
            FleetsTargetStarted.Clear();
            FleetsTargetEnded.Clear();
        }

        static void Announce<T>(Once<T> news, Action<List<T>> trigger) => Announce(news.Items, trigger);

        /// <summary>
        /// Listeners are never called with an empty list.
        /// </summary>
        static void Announce<T>(List<T> list, Action<List<T>> trigger)
        {
            if (list.Count > 0)
                trigger(list);
        }
    }

    /// <summary>The fleets that entered or left, a list for each system. The lists are used again.</summary>
    sealed class FleetsBySystem
    {
        /// <summary>
        /// A system and its fleets share an index in these two lists, so they must grow and be
        /// cleared together.
        /// </summary>
        readonly List<long> _systems = new(ConcurrentSystemCapacity);
        readonly List<Once<FleetDeployedData>> _fleets = new(ConcurrentSystemCapacity);
        readonly Stack<Once<FleetDeployedData>> _unusedListPool = new(ConcurrentSystemCapacity);

        public void Add(long system, FleetDeployedData fleet)
        {
            int at = _systems.IndexOf(system);
            if (at < 0)
            {
                // The count before adding is the index that the new system gets: with two systems
                // known, the third goes to 2 in both lists.
                at = _systems.Count;
                _systems.Add(system);
                _fleets.Add(_unusedListPool.TryPop(out var unused) ? unused : new Once<FleetDeployedData>(ConcurrentSystemCapacity));
            }

            _fleets[at].Add(fleet);
        }

        public void Announce(Action<NodeAddress, List<FleetDeployedData>> trigger)
        {
            // Goes in the order in which the systems first came up.
            for (int i = 0; i < _systems.Count; i++)
                trigger(new NodeAddress(_systems[i]), _fleets[i].Items);
        }

        public void Clear()
        {
            foreach (var fleets in _fleets)
            {
                // Emptied before it goes to the pool, since Add takes a list from there as it is.
                // Otherwise the next system would be announced with fleets of an earlier frame.
                fleets.Clear();
                _unusedListPool.Push(fleets);
            }

            _systems.Clear();
            _fleets.Clear();
        }
    }
}
