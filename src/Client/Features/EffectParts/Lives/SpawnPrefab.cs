using System.Collections;

namespace Vantro.Client.Effects;

/// <summary>Adds a part to an effect after a while.</summary>
public class SpawnPrefab : Behaviour
{
    /// <summary>Seconds; below 0 it comes at once.</summary>
    [Stored] float _delay;
    [Stored] SceneObject _prefabToSpawn;

    protected override void OnStarted() => StartRoutine(Spawn());

    IEnumerator Spawn()
    {
        if (_delay >= 0)
            yield return _delay;
        Instantiate(_prefabToSpawn, Transform).SetActive(true);
    }
}
