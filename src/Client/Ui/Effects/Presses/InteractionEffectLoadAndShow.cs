using System.Numerics;

namespace Vantro.Client.InteractionEffect;

/// <summary>Opens the one screen that plays the effects of presses, over all others.</summary>
public class InteractionEffectLoadAndShow : LoadAndShowUI<IInteractionEffectContext>
{
    public void Show(IInteractionEffectContext interactionEffectContext) => LoadAndShowWithContext(interactionEffectContext);

    public void Show(Vector2 position) => Show(new InteractionEffectContext(position));
}
