using System;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>Knows how much is left of both ships, and whether that ends the duel.</summary>
public sealed class CombatSystem : IDisposable
{
    float _playerHp;
    float _playerSp;
    float _enemyHp;
    float _enemySp;

    static bool IsOn => GameManager.Instance.State != GameManager.GameState.Over;

    public void SetPlayerData(float healthPoints, float shieldPoints)
    {
        (_playerHp, _playerSp) = (healthPoints, shieldPoints);
        if (IsPlayerDead())
            GameOver(false);
    }

    public void SetEnemyData(float healthPoints, float shieldPoints)
    {
        (_enemyHp, _enemySp) = (healthPoints, shieldPoints);
        if (IsEnemyDead())
            GameOver(true);
    }

    /// <summary>Nobody dies before or after the duel.</summary>
    public bool IsPlayerDead() => IsOn && _playerHp <= 0 && _playerSp <= 0;

    /// <inheritdoc cref="IsPlayerDead"/>
    public bool IsEnemyDead() => IsOn && _enemyHp <= 0 && _enemySp <= 0;

    public static void GameOver(bool victory) => MinigameEvents.TriggerGameOver(victory, GameManager.Instance.ScoringSystem!.GetScore(victory), false);

    public void Dispose() => (_playerHp, _playerSp, _enemyHp, _enemySp) = (0, 0, 0, 0);
}
