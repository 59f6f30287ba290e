using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>Goes with a fleet's course. What it shows stands in its template.</summary>
public class NavigationCourseWidget : Widget<CourseData>;
