namespace Vantro.Client.Utils;

/// <summary>Lets several systems share one pool.</summary>
public class GameObjectPoolReference : RuntimeVariable<IGameObjectPool>;
