/*
 * Wraps another ITimerData and hands that same instance back through Other.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class TimerDataContext(ITimerData other) : ITimerData
{
    public ITimerData Other => other;
}
