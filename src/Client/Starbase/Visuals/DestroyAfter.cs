namespace Vantro.Orvex.Starbase;

/// <summary>Ends its object after a while: for effects that play once. A pool takes it back instead.</summary>
public class DestroyAfter : Behaviour, IVFXTimeToLive
{
    /// <summary>Seconds until the object goes.</summary>
    [Stored] public float Time = 5;

    public float TimeToLive => Time;
    public bool IsPooled { get; set; }

    protected override void OnUpdate()
    {
        if (IsPooled)
            return;

        Time -= Clock.Delta;
        if (Time <= 0)
            Destroy(SceneObject);
    }
}
