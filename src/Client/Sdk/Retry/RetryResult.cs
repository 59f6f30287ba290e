using System;

namespace Halvane;

/// <summary>What came of one attempt, and what to do when no other follows.</summary>
public class RetryResult
{
    public RoutineResult routineResult;
    public Action? onFailure;
}
