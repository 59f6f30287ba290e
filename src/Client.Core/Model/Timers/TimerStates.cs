/*
 * Tells how far a timer has got; Paused is 0, so an unset field reads as Paused, not
 * Uninitialised.
 */
namespace Vantro.OrvexServer.Models;

public enum TimerStates
{
    Uninitialised = -1, Paused = 0, Counting = 1, Complete = 2
}
