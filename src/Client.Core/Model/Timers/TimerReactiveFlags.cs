/*
 * Gives each aspect of a timer its own bit, so that changes can be joined with |. All seven make
 * 127; without DUE_TIME, which is 2, that leaves 125.
 */
namespace Vantro.OrvexServer.Models;

public static class TimerReactiveFlags
{
    public const int START_TIME = 1;
    public const int DUE_TIME = 2;
    public const int TOTAL_TIME = 4;
    public const int REMAINING_TIME = 8;
    public const int DIRECTION = 16;
    public const int STATE = 32;
    public const int TYPE = 64;

    /// <summary>All but <see cref="DUE_TIME"/>.</summary>
    public const int Everything = 125;
    public const int Length = 7;
}
