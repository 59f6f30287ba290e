namespace Vantro.OrvexServer.Models;

/// <summary>Something that flies courses, and that other courses can chase.</summary>
public interface ICourseTarget : ILocationData, ISpeedData
{
    CourseData? PlannedCourse { get; }
    CourseData? ActiveCourse { get; }
}
