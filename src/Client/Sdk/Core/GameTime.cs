namespace Halvane;

public class GameTime : IGameTime
{
    public float Now() => (float)Clock.Time;
}
