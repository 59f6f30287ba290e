using System;
using System.Collections;

namespace Vantro.Client.UI;

/// <summary>Borrows views from the pool that all screens share.</summary>
public abstract partial class SmartScrollerBase
{
    const int NoPool = -1;

    [Stored] protected bool _usePooling;

    /// <summary>Has the pool made as soon as the list starts.</summary>
    [Stored] bool _initialisePoolOnAwake;
    [Stored(Optional = true)] protected GameObjectPoolMetaData _poolMetaData = null!;

    bool _isWaitingForPool;

    public override bool IsReadyForInitialization
    {
        get
        {
            if (!_usePooling || (_poolMetaData != null && _poolMetaData.PoolId > NoPool))
                return base.IsReadyForInitialization;

            IsReadyForInitialization = false;
            return false;
        }

        set
        {
            if (!value)
                IsInitialized = false;
            base.IsReadyForInitialization = value;
        }
    }

    protected static GameObjectPool Pool => ScreenManager.Instance.UIObjectPool;

    public override void PrepareForInitialization()
    {
        if (!_usePooling || _poolMetaData == null || _isWaitingForPool)
            return;

        if (_poolMetaData.PoolId == NoPool)
            Pool.SetupPool(_poolMetaData);
        _isWaitingForPool = true;
        WaitForPool().RunApart();
    }

    void StartPooling()
    {
        if (!_usePooling)
            IsReadyForInitialization = true;
        else if (_poolMetaData == null)
            Debug.LogError("_usePooling set without any _poolMetaData");
        else if (_poolMetaData.PoolId != NoPool || _initialisePoolOnAwake)
            PrepareForInitialization();
    }

    /// <summary>Other settings may have made the pool, and only they would be told that it is ready.</summary>
    IEnumerator WaitForPool()
    {
        while (!Pool.IsPoolReady(_poolMetaData.PoolId))
            yield return null;

        _isWaitingForPool = false;
        if (this != null)
            IsReadyForInitialization = true;
    }

    /// <summary>False while the pool makes the views that are missing; the list is filled when they are there.</summary>
    bool HasPooledViews(Action fill)
    {
        if (!_usePooling)
            return true;

        var required = _window.Size * _elementsPerLine - _views.Count;
        var available = Pool.GetPoolAvailableCount(_poolMetaData.PoolId);
        if (available >= required)
            return true;

        _heldWhilstInitializing = fill;
        if (!Pool.ExpandPool(_poolMetaData.PoolId, required - available, OnPoolExpanded))
            Refuse();
        return false;

        void OnPoolExpanded()
        {
            // A pool without its template makes nothing, however often it is asked.
            if (Pool.GetPoolAvailableCount(_poolMetaData.PoolId) > available)
                RetriggerClearAndGenerate();
            else
                Refuse();
        }

        void Refuse() => Debug.LogErrorFormat(
            "SmartScroller - pool cannot provide enough Items of type {0} for us to spawn - we require {1} - pool can only supply {2} - extra required {4} - currently held by us {3}",
            Pool.GetPoolAssetName(_poolMetaData.PoolId), required, available, _views.Count, required - available);
    }

    /// <summary>The last moment: views are destroyed with the screen, and before the list.</summary>
    void ReturnViews(CanvasController screen)
    {
        if (screen == m_canvasController)
            ClearContents(forceDestroy: true);
    }

    void DiscardView(ScrollerView view)
    {
        if (view.Rect == null)
            return;

        if (!_usePooling || _poolMetaData.PoolId == NoPool)
        {
            Destroy(view.SceneObject);
        }
        else if (ScreenManager.Initialized)
        {
            view.Rect.SetParent(Pool.PoolHoldingArea, keepWorldPlace: false);
            Pool.ReturnAsset(_poolMetaData.PoolId, view.SceneObject, false);
        }
    }
}
