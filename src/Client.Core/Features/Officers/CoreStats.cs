using System;

namespace Vantro.OrvexServer.Models;

/// <summary>An officer's attack, defence and health at each level. Beyond the table the nearest level counts.</summary>
public class CoreStats(int numLevels)
{
    readonly (int Attack, int Defense, int Health)[] _values = new (int, int, int)[numLevels];
    int _currentLevel = 1;

    public int Attack => GetAttack(_currentLevel);
    public int Defense => GetDefense(_currentLevel);
    public int Health => GetHealth(_currentLevel);

    public void SetStats(int level, int attackStat, int defenseStat, int healthStat) => _values[level - 1] = (attackStat, defenseStat, healthStat);

    public void UpdateCurrentLevel(int level) => _currentLevel = level;

    public int GetAttack(int level) => At(level).Attack;
    public int GetDefense(int level) => At(level).Defense;
    public int GetHealth(int level) => At(level).Health;

    (int Attack, int Defense, int Health) At(int level) => _values.Length == 0 ? default : _values[Math.Clamp(level - 1, 0, _values.Length - 1)];
}
