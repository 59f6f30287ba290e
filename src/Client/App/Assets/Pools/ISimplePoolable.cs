namespace Vantro.Client.Utils;

/// <summary>A component of a template in a <see cref="SimpleGameObjectPool"/> that follows what becomes of its object.</summary>
public interface ISimplePoolable
{
    void OnPoolInstanceCreated(SimpleGameObjectPool pool);
    void OnWillBeReturned(SimpleGameObjectPool pool);
    void OnReturned(SimpleGameObjectPool pool);
    void OnWillBeSpawned(SimpleGameObjectPool pool);
    void OnSpawned(SimpleGameObjectPool pool);
}
