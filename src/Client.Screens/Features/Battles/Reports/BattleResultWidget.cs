namespace Vantro.Orvex.Combat;

/// <summary>How a battle ended for the player.</summary>
public class BattleResultWidget : Widget<BattleResultType>
{
    static readonly int VictoryHash = NameHash.Of("Victory");
    static readonly int DefeatHash = NameHash.Of("Defeat");
    static readonly int PartialVictoryHash = NameHash.Of("PartialVictory");

    [Stored(Optional = true)] Animator? _animator;
    [Stored] TextLocalizer _victoryText;
    [Stored] TextLocalizer _defeatText;
    [Stored] TextLocalizer _partialVictoryText;

    protected override void OnDidBindContext()
    {
        Show(_victoryText, BattleResultType.VICTORY, VictoryHash);
        Show(_defeatText, BattleResultType.DEFEAT, DefeatHash);
        Show(_partialVictoryText, BattleResultType.PARTIAL_VICTORY, PartialVictoryHash);
    }

    void Show(TextLocalizer text, BattleResultType result, int trigger)
    {
        text.SceneObject.SetActive(m_context == result);
        if (m_context == result && _animator != null)
            _animator.SetTrigger(trigger);
    }
}
