namespace Vantro.Orvex.Navigation;

/// <summary>
/// How long a fleet is still under way, at the end of its course. Of one that is only planned the panel tells it, and while a warp charges the
/// fleet's own label.
/// </summary>
public class NavigationCourseWidget : Widget<CourseData>
{
    [Stored] TimerWidget _time;

    protected override void OnAboutToReleaseContext() => _time.ReleaseDataContext();

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        ShowTime();
    }

    protected override void OnUpdate()
    {
        if (Context != null && IsUnderWay != _time.SceneObject.ActiveSelf)
            ShowTime();
    }

    bool IsUnderWay => Context.Type is CourseType.Engaged or CourseType.Active && !Context.IsWarpCharging && !IsBehindAnother;

    /// <summary>In the galaxy only who reaches a star first tells when, and nobody who is there: the times would lie upon each other.</summary>
    bool IsBehindAnother
    {
        get
        {
            if (!MapView.IsAt(NodeDepth.Galaxy))
                return false;
            if (!Context.IsInGalaxyCourseSection)
                return true;

            foreach (var fleet in FleetsManager.Instance.GetAllPlayerFleets())
                if (fleet.ActiveCourse is { IsInGalaxyCourseSection: true, IsDone: false, IsWarpCharging: false } other && other.TargetNode?.Address.System == Context.TargetNode?.Address.System
                    && (other.RemainingTime, other.FleetID).CompareTo((Context.RemainingTime, Context.FleetID)) < 0)
                    return true;
            return false;
        }
    }

    void ShowTime()
    {
        _time.SceneObject.SetActive(IsUnderWay);
        if (IsUnderWay)
            _time.BindDataContext(null, Context);
        else
            _time.ReleaseDataContext();
    }
}
