using System.Collections;
using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>Leaves a trail or smoke where it came out while the effect moves on. It ends with the effect.</summary>
public class FX_Detach : Behaviour, ISimplePoolable
{
    [Stored] Transform target;

    Transform? _startParent;
    Vector3 _startPosition;
    SimpleGameObjectPool? _pool;

    public void Reparent() => target.SetParent(null);

    public void OnPoolInstanceCreated(SimpleGameObjectPool pool) => _pool = pool;

    public void OnSpawned(SimpleGameObjectPool pool) => StartRoutine(ReparentSoon());

    public void OnReturned(SimpleGameObjectPool pool)
    {
        if (target == null)
            return;

        target.SetParent(_startParent);
        target.LocalPosition = _startPosition;
    }

    public void OnWillBeReturned(SimpleGameObjectPool pool)
    {
    }

    public void OnWillBeSpawned(SimpleGameObjectPool pool)
    {
    }

    protected override void OnLoaded() => (_startParent, _startPosition) = (target.Parent, target.LocalPosition);

    protected override void OnStarted()
    {
        if (_pool == null)
            Reparent();
    }

    protected override void OnDestroyed()
    {
        if (target != null)
            Destroy(target.SceneObject);
    }

    /// <summary>Whoever spawns it still puts it into its place.</summary>
    IEnumerator ReparentSoon()
    {
        yield return null;
        Reparent();
    }
}
