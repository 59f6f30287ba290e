namespace Vantro.Engine;

/// <summary>What lights and backs the whole scene.</summary>
public static class Surroundings
{
    public static Color AmbientLight { get; set; } = new(0.2f, 0.2f, 0.25f);

    /// <summary>Drawn behind everything by cameras that clear to the sky.</summary>
    public static Material? Sky { get; set; }
}
