/*
 * Gives the direction as a sign; None is 0 and so the default of an unset field.
 */
namespace Vantro.OrvexServer.Models;

public enum CountDirections
{
    None = 0, Forward = 1, Backward = -1
}
