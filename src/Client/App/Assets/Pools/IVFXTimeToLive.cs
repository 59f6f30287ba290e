namespace Vantro.Client.Utils;

/// <summary>A component of an effect that ends by itself.</summary>
public interface IVFXTimeToLive
{
    /// <summary>Seconds; 0 for one that has to be returned.</summary>
    float TimeToLive { get; }

    /// <summary>The pool ends it, not the effect itself.</summary>
    bool IsPooled { get; set; }
}
