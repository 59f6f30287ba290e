namespace Vantro.Client.Effects;

/// <summary>Plays an animation faster or slower than its copies.</summary>
public class FX_Vantro_AnimSpeedRandomizer : Behaviour
{
    [Stored] float _minSpeed = 0.7f;
    [Stored] float _maxSpeed = 1.5f;

    protected override void OnStarted()
    {
        foreach (var animator in SceneObject.GetComponents<Animator>())
            animator.Speed = SharedDice.Range(_minSpeed, _maxSpeed);
    }
}
