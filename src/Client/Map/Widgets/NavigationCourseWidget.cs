using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>How long a fleet is still under way, at the end of its course. Of one that is only planned the panel tells it.</summary>
public class NavigationCourseWidget : Widget<CourseData>
{
    [Stored] TimerWidget _time;

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        _time.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var isUnderWay = Context.Type is CourseType.Engaged or CourseType.Active;
        _time.SceneObject.SetActive(isUnderWay);
        if (isUnderWay)
            _time.BindDataContext(null, Context);
        else
            _time.ReleaseDataContext();
    }
}
