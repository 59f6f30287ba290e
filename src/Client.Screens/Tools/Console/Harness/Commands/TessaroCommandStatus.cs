/*
 * Holds the state of a command; Waiting is first and so the default.
 */
namespace Halvane.Tessaro;

public enum TessaroCommandStatus
{
    Waiting, Running, Success, Failure
}
