using System;

namespace Vantro.Orvex.TerritoryCapture;

static class SceneObjectGroups
{
    public static void SetActive(this SceneObject[] group, bool isActive) => Array.ForEach(group, member => member.SetActive(isActive));
}
