namespace Vantro.Client.Core;

public static partial class Hub
{
    /// <summary>Stands in the first scene, with its settings.</summary>
    public static ShopSceneManager ShopSceneManager { get => Late.Of(field); private set; }

    public static void RegisterShopSceneManager(ShopSceneManager manager) => ShopSceneManager = manager;
}
