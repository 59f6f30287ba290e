using System.Linq;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Minigames.Game;
using AimTarget = Vantro.Orvex.Minigames.Game.AimTarget;

namespace Orvex.Game.Tests.Bench;

/// <summary>A duel, as a player who watches the needle fights it.</summary>
internal static class DuelPlay
{
    /// <summary>How near to the mark a needle is that will be there when the click arrives.</summary>
    private const float Near = 24;

    public static GameManager Duel => GameManager.Instance;

    public static void BeginDuel(this PlayBench bench)
    {
        bench.Await(SectionID.Minigame);
        bench.StepUntil(static () => Duel.IsPlaying());
        bench.Pass(1);
    }

    /// <summary>Shoots once, when the gun is ready.</summary>
    public static void Shoot(this PlayBench bench)
    {
        bench.StepUntil(static () => !Duel.IsPlaying() || !Duel.WeaponsController.IsSelectedWeaponOnCooldown() && Mark() != null);
        if (!Duel.IsPlaying())
        {
            return;
        }

        bench.Click(Mark()!.GetComponentInChildren<Button>()!.SceneObject);
        var dial = Scenes.FindAny<AttackArea>()!;
        bench.StepUntil(() => !Duel.IsPlaying() || !dial.IsQteDisabled() && dial.GetRotationAngle() < Near);
        if (Duel.IsPlaying())
        {
            bench.Click(dial.GetComponentInChildren<Button>()!.SceneObject);
        }

        bench.Pass(1);
    }

    /// <summary>A part of the enemy that can be aimed at now.</summary>
    public static AimTarget? Mark() => Scenes.FindAll<AimTarget>().FirstOrDefault(static mark =>
        mark.SceneObject.ActiveInHierarchy && mark.Visibility == AimTarget.VisibilityState.VisibleAndActive && mark.IsTargetSelectable());
}
