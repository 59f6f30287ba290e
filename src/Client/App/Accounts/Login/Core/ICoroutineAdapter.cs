using System.Collections;

namespace Vantro.Engine.Login.Core;

public interface ICoroutineAdapter
{
    object StartCoroutine(IEnumerator routine);
    void StopCoroutine(object routine);
}
