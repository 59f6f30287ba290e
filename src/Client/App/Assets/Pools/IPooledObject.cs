namespace Vantro.Client.Utils;

/// <summary>A component of a pooled template that follows what becomes of its object.</summary>
public interface IPooledObject
{
    void OnInstanceCreated(GameObjectPool pool);
    void OnWillBeReturned(GameObjectPool pool);
    void OnReturned(GameObjectPool pool);
    void OnWillBeSpawned(GameObjectPool pool);
    void OnSpawned(GameObjectPool pool);
}
