namespace Vantro.Orvex.Minigames.Game;

/// <summary>Shows how soon the enemy fires again.</summary>
public class EnemyAttackAlertController : Behaviour
{
    [Stored] EnemyAttackAlertWidget _enemyAttackAlertWidget;

    EnemyController? _enemyController;

    public void Initialize(EnemyController enemyController)
    {
        _enemyController = enemyController;

        // Nobody fears a ship without guns.
        _enemyAttackAlertWidget.SceneObject.SetActive(enemyController.IsEnemyAttacker());
    }

    protected override void OnUpdate()
    {
        if (_enemyController != null)
            _enemyAttackAlertWidget.UpdateImageFillRate(_enemyController.GetTimer(), _enemyController.GetAttackTime());
    }
}
