/*
 * Numbers the states of a forbidden tech slot from 0, so a default value means Locked.
 */
namespace Vantro.OrvexServer.Models;

public enum ForbiddenTechSlotState
{
    Locked, ReadyToUnlock, Unlocked, Equipped, Hidden
}
