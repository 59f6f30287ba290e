namespace Vantro.OrvexServer.Models;

/// <summary>What can fly a course, and what a course can chase.</summary>
public interface ICourseTarget : ILocationData, ISpeedData
{
    CourseData? PlannedCourse { get; }
    CourseData? ActiveCourse { get; }
}
