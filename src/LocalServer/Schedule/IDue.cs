using System;

namespace Orvex.LocalServer.Schedule;

/// <summary>
/// Does what falls due at a time: an arrival, a finished job, the end of an event. Found by its type, whose name stands in the store: a renamed
/// class forgets what was planned for it.
/// </summary>
internal interface IDue
{
    /// <summary>Runs once, in a transaction of its own kind: when it throws, nothing that it wrote stays.</summary>
    /// <param name="subject">What <see cref="Timetable.Set{T}"/> was told.</param>
    /// <param name="due">The time it was planned for. After a restart that can be long ago: count on from here, not from now.</param>
    void FallDue(Subject subject, DateTime due);
}
