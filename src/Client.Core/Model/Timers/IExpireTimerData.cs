/*
 * Adds to a timer the question whether its end is near, which TimerDataContext answers by a
 * threshold.
 */
namespace Vantro.OrvexServer.Models;

public interface IExpireTimerData : ITimerData
{
    bool IsAboutToExpire { get; }
}
