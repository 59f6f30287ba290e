namespace Vantro.Orvex.Navigation;

/// <summary>Lets a fleet that is about to lose its battle burn: at first a little, and towards the end all over.</summary>
public class BattleWounds : Behaviour
{
    [Stored] NavigationBattleEntity _battle;
    [Stored] SceneObject _light;
    [Stored] SceneObject _heavy;

    /// <summary>Shares of the battle that are left then.</summary>
    [Stored] float _lightAt = 0.6f;
    [Stored] float _heavyAt = 0.3f;

    protected override void OnUpdate()
    {
        // A giant has wounds of its own.
        var loser = _battle.Loser is { IsArmadaAttackable: false } ship ? ship : null;
        var left = loser == null ? 0 : (_battle.ShareLeft - loser.FallsAt) / (1 - loser.FallsAt);
        var burns = left > 0 && left < _lightAt;
        Show(_light, burns);
        Show(_heavy, burns && left < _heavyAt);
        if (burns)
            (Transform.Position, Transform.Rotation) = (loser!.Position, loser.Rotation);
    }

    protected override void OnDisabled()
    {
        Show(_light, false);
        Show(_heavy, false);
    }

    static void Show(SceneObject effect, bool isShown)
    {
        if (effect.ActiveSelf != isShown)
            effect.SetActive(isShown);
    }
}
