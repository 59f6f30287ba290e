using System.Collections;

namespace Vantro.Orvex.AssetViewer;

/// <summary>Plays an animation of the object whenever it appears.</summary>
public class TriggerAnimationOnStart : Behaviour
{
    int _triggerName;
    Animator? _animator;

    public void SetTrigger(string triggerName) => _triggerName = NameHash.Of(triggerName);

    protected override void OnCreated() => _animator = GetComponent<Animator>();

    protected override void OnEnabled() => Play();

    protected override void OnStarted() => StartRoutine(PlayAgain());

    /// <summary>An animator forgets what it was told before its first frame.</summary>
    IEnumerator PlayAgain()
    {
        yield return null;
        Play();
    }

    void Play()
    {
        if (_animator != null)
            _animator.SetTriggerWrapper(_triggerName);
    }
}
