namespace Vantro.Orvex.Minigames.Game;

/// <summary>A ring that fills until the enemy fires. In its last moments it flashes.</summary>
public class EnemyAttackAlertWidget : Behaviour
{
    const float Soon = 0.75f;

    static readonly int Near = NameHash.Of("Near");

    [Stored] Image _attackImage;
    [Stored] Animator _animator;

    bool _isNear;

    public void UpdateImageFillRate(float currentTime, float totalTime)
    {
        var fill = totalTime > 0 ? 1 - currentTime / totalTime : 0;
        _attackImage.FillAmount = fill;
        if (_isNear == fill >= Soon)
            return;
        _isNear = !_isNear;
        _animator.SetBoolSafe(Near, _isNear);
    }
}
