using System.Numerics;

namespace Vantro.Client.InteractionEffect;

/// <summary>A press that is answered with an effect.</summary>
public interface IInteractionEffectContext
{
    /// <summary>The place in pixels of the screen.</summary>
    Vector2 Postion2D { get; }
}
