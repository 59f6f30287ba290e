/*
 * Carries the position of a press unchanged to its effect.
 */
using System.Numerics;

namespace Vantro.Client.InteractionEffect;

public class InteractionEffectContext(Vector2 position) : IInteractionEffectContext
{
    public Vector2 Postion2D => position;
}
