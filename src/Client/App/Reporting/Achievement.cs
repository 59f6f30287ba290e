namespace Vantro.Client.Core;

public enum Achievement
{
    ShieldsUp, Warmonger, StationKiller, StrongStart, SystemControl
}
