namespace Vantro.Orvex.ObjectViewer;

/// <summary>What the player answers when a course costs something.</summary>
public static class CoursePromptOutcomes
{
    public const int Dismiss = 0;
    public const int RegularCourse = 1;
    public const int InstantCourse = 2;
}
