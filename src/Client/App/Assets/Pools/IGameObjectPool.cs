/*
 * Lets callers work with pools by id: a setup writes the id into the data, GetAsset or
 * RequestAsset asks for an object, and the matching ReturnAsset gives it back.
 */
using System.Collections;

namespace Vantro.Client.Utils;

public interface IGameObjectPool
{
    IEnumerator SetupPoolCoroutine(GameObjectPoolMetaData poolData);
    Routine? SetupPool(GameObjectPoolMetaData poolData);
    SceneObject? GetAsset(int poolId, Transform? parent, bool setActive);
    void ReturnAsset(int poolId, SceneObject? asset, bool keepItemInPlace);
    IEnumerator Clear(int poolId);
    IEnumerator ClearAll();
    Routine ClearPool(int poolId);
    Routine ClearPools();
    IGameObjectToken RequestAsset(int poolId);
    bool ReturnAsset(IGameObjectToken token, bool keepItemInPlace);
}
