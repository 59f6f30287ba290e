using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Lets a fleet that is about to lose its battle burn: at first a little, and towards the end all over.</summary>
public class BattleWounds : Behaviour
{
    const float ScaleOnGiant = 2;

    [Stored] NavigationBattleEntity _battle = null!;
    [Stored] SceneObject _light = null!;
    [Stored] SceneObject _heavy = null!;

    /// <summary>Shares of the battle that are left then.</summary>
    [Stored] float _lightAt = 0.6f;
    [Stored] float _heavyAt = 0.3f;

    protected override void OnUpdate()
    {
        var loser = _battle.Loser;
        var left = _battle.Data is { Duration: > 0 } battle ? _battle.BattleTimeRemaining / battle.Duration : 0;
        var burns = loser != null && left > 0 && left < _lightAt;
        Show(_light, burns);
        Show(_heavy, burns && left < _heavyAt);
        if (loser == null || !burns)
            return;

        // Each ship of an armada has its own fight with the giant, which burns in another place for each.
        (Transform.Position, Transform.Rotation) = (loser.IsArmadaAttackable ? loser.FindHit((int)_battle.ID) : loser.Position, loser.Rotation);
        Transform.LocalScale = new Vector3(loser.IsArmadaAttackable ? ScaleOnGiant : 1);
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
