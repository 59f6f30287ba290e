namespace Vantro.Orvex.Navigation;

/// <summary>Keeps an object turned towards a camera.</summary>
public class LookAtCamera : Behaviour
{
    [Stored(Optional = true)] public Camera? TargetCamera;

    protected override void OnLateUpdate()
    {
        if (TargetCamera != null)
            Transform.Rotation = Turns.Look(TargetCamera.Transform.Position - Transform.Position);
    }
}
