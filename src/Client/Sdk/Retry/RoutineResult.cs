namespace Halvane;

/// <summary>What came of one attempt.</summary>
public enum RoutineResult
{
    OK, ERROR_RETRAYABLE, ERROR_NO_RETRAYABLE
}
