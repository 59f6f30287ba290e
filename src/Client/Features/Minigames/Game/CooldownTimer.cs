/*
 * Counts down from Cooldown once SetOnCooldown is called, but only while the game is being played,
 * and raises one event when the time is up.
 */
namespace Vantro.Orvex.Minigames.Game;

/// <summary>How long a weapon still has to rest, in seconds of play.</summary>
public class CooldownTimer : Behaviour
{
    public float Cooldown { get; private set; }
    public float Timer { get; private set; }
    public bool OnCooldown { get; private set; }
    public bool Initialized { get; private set; }

    public void Initialize(float cooldown) => (Cooldown, Timer, OnCooldown, Initialized) = (cooldown, cooldown, false, true);

    public void SetOnCooldown() => (OnCooldown, Timer) = (true, Cooldown);

    protected override void OnUpdate()
    {
        if (!OnCooldown || !GameManager.Instance.IsPlaying())
            return;
        Timer -= Clock.Delta;
        if (Timer > 0)
            return;
        // Cleared before the event, so that listeners already find the weapon ready.
        OnCooldown = false;
        MinigameEvents.TriggerWeaponCooldownReady(this);
    }
}
