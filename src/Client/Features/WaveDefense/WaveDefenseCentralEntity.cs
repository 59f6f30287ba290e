namespace Vantro.Orvex.WaveDefense;

/// <summary>What one sees of the place that is defended: whole, damaged or lost.</summary>
public class WaveDefenseCentralEntity : BuildingBlock
{
    static readonly int State = NameHash.Of("State");
    static readonly int Health = NameHash.Of("Health");
    static readonly int UpdateHealth = NameHash.Of("UpdateHealth");

    [Stored] Animator _animator;

    /// <summary>-1 before the first one.</summary>
    float _currentHealth = -1;

    public enum CentralEntityState
    {
        Normal, Damaged, Destroyed
    }

    public override BuildingBlockTag MainTag => BuildingBlockTag.Backdrop;
    static WaveDefenseManager Waves => WaveDefenseManager.Instance;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(ref WaveDefenseEvents.ChallengeUpdatedEvent, ShowChallenge);
        Hear(ref WaveDefenseEvents.WaveDefenseEndedEvent, OnWaveDefenseEnded);
        _currentHealth = -1;
        ShowChallenge();
        Waves.SetWaveDefenseCentralEntity(this);
    }

    protected override void Setup()
    {
        base.Setup();
        Waves.SetWaveDefenseCentralEntity(this);
    }

    void ShowChallenge()
    {
        if (Waves.GetCurrentWaveDefense() is not { OngoingChallenge: { } challenge, ChallengeSpec: { } spec })
            Show(CentralEntityState.Normal, 1);
        else
            Show(challenge.CentralEntityHp < spec.MaxAllowedDamage ? CentralEntityState.Damaged : CentralEntityState.Normal, (float)challenge.CentralEntityHp / spec.MaxAllowedDamage);
    }

    void OnWaveDefenseEnded()
    {
        if (Waves.GetLastWaveDefenseEndData() is { IsNew: true, IsVictory: false })
            Show(CentralEntityState.Destroyed, 1);
    }

    void Show(CentralEntityState state, float health)
    {
        _animator.SetIntegerSafe(State, (int)state);
        if (health == _currentHealth)
            return;

        _currentHealth = health;
        _animator.SetFloat(Health, health);
        _animator.SetTrigger(UpdateHealth);
    }
}
