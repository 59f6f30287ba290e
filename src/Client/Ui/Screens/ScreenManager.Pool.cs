/*
 * Returns the stored pool of rows; if there is none, creates one when first asked and keeps it.
 */
namespace Vantro.Client.UI;

public partial class ScreenManager
{
    [Stored(Optional = true)] GameObjectPool? _uiObjectPool;

    /// <summary>Lends ready-made rows to long lists.</summary>
    public GameObjectPool UIObjectPool
    {
        get
        {
            if (_uiObjectPool == null)
                _uiObjectPool = GameObjectPool.CreatePoolController();
            return _uiObjectPool;
        }
    }
}
