namespace Vantro.Engine.Content;

/// <summary>What can be wrong with an authored file. The number is the one that the build prints.</summary>
public enum ContentError
{
    UnreadableFile = 1,
    UnknownElement = 2,
    UnknownField = 3,
    WrongValue = 4,
    MissingReference = 5,
    UnwiredReference = 6,
    DuplicateName = 7,
    UnknownText = 8,
    IncludeCircle = 9,
    BrokenRule = 10,
    UnusedText = 11,
    MissingTranslation = 12,
}
