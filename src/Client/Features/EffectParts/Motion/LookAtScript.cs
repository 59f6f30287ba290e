using Vantro.Engine;

namespace Vantro.Client.Effects;

/// <summary>Follows a camera with its eyes.</summary>
public class LookAtScript : Behaviour
{
    [Stored(Optional = true)] protected Camera? cam;

    protected override void OnUpdate()
    {
        if (cam != null)
            Transform.Rotation = Turns.Look(cam.Transform.Position - Transform.Position);
    }
}
