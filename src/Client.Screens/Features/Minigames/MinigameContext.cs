using System.Numerics;

namespace Vantro.Orvex.Minigames;

/// <summary>The stage that is to be played, and where its enemy stands.</summary>
public class MinigameContext
{
    MinigameContext(StageSettings stage)
    {
        var enemy = stage.GameSettings.EnemyShip;
        (StageSettings, EnemyShipGuid) = (stage, enemy.Guid);
        (EnemyShipPosition, EnemyShipRotation, EnemyShipScale) = (enemy.Position, enemy.Rotation, enemy.Scale);
    }

    public StageSettings StageSettings { get; }

    /// <summary>The art of its hull.</summary>
    public int EnemyShipGuid { get; }
    public Vector3 EnemyShipPosition { get; }

    /// <summary>Degrees by which the enemy's ship is turned.</summary>
    public Vector3 EnemyShipRotation { get; }
    public Vector3 EnemyShipScale { get; }

    public static MinigameContext GenerateContext(StageSettings stage) => new(stage);
}
