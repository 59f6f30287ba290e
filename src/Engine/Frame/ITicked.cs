namespace Vantro.Engine;

/// <summary>Work that needs no turn in every frame.</summary>
public interface ITicked
{
    /// <summary>Lower ones come first.</summary>
    int Priority { get; }

    /// <summary>Game seconds between two ticks.</summary>
    double TickLength { get; }

    void OnTicked();
}
