using Vantro.Engine;

namespace Vantro.Orvex.Starbase;

/// <summary>Ends its object after a while: for effects that play once.</summary>
public class DestroyAfter : Behaviour
{
    /// <summary>Seconds.</summary>
    [Stored] public float Time = 5;

    protected override void OnUpdate()
    {
        Time -= Clock.Delta;
        if (Time <= 0)
            Destroy(SceneObject);
    }
}
