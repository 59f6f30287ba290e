using Vantro.Engine;
using Vantro.Networking.Core;

namespace Vantro.Client.Core;

/// <summary>The host of routines for code without a scene object of its own.</summary>
public static class Dad
{
    public static ICoroutine Oziduziro => Hub.Coroutine;
    public static Behaviour OziduziroMonoBehaviour => Hub.CoroutineMonoBehaviour;
}
