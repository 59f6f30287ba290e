using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>Shows a number of copies of one template: pips, slots, stars. Those not in use are hidden and kept.</summary>
public class PrefabPopulator : Behaviour
{
    [Stored] SceneObject _prefabToBeSpawned;
    [Stored] Transform _holderTransform;

    /// <summary>New copies take over the holder's space.</summary>
    [Stored] bool _resetTransform = true;

    int _currentActiveNum;

    /// <summary>Has exactly so many in use, and answers with them.</summary>
    public List<SceneObject> Populate(int numElements, bool forceReturnInactive)
    {
        for (; _currentActiveNum > numElements; _currentActiveNum--)
            _holderTransform.Children[_currentActiveNum - 1].SceneObject.SetActive(false);
        while (_currentActiveNum < numElements)
            AddElement();
        return GetCurrentObjects(forceReturnInactive);
    }

    public SceneObject AddElement()
    {
        var children = _holderTransform.Children;
        for (var i = _currentActiveNum; i < children.Count; i++)
        {
            var hidden = children[i].SceneObject;
            if (hidden.ActiveSelf)
                continue;

            hidden.SetActive(true);
            _currentActiveNum++;
            return hidden;
        }

        _currentActiveNum++;
        return Instantiate(_prefabToBeSpawned, _holderTransform, keepWorldPlace: !_resetTransform);
    }

    /// <summary>Destroys the first one in use.</summary>
    public void RemoveElement()
    {
        if (_currentActiveNum == 0)
            return;

        foreach (var child in _holderTransform.Children)
        {
            if (!child.SceneObject.ActiveSelf)
                continue;

            EngineObject.DestroyNow(child.SceneObject);
            _currentActiveNum--;
            return;
        }
    }

    public void ClearElements()
    {
        for (var i = _holderTransform.Children.Count - 1; i >= 0; i--)
            EngineObject.DestroyNow(_holderTransform.Children[i].SceneObject);
        _currentActiveNum = 0;
    }

    public List<SceneObject> GetCurrentObjects(bool includeInactive)
    {
        var objects = new List<SceneObject>();
        foreach (var child in _holderTransform.Children)
            if (includeInactive || child.SceneObject.ActiveSelf)
                objects.Add(child.SceneObject);
        return objects;
    }
}
