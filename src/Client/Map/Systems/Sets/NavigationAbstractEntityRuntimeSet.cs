namespace Vantro.Client.Core.Collections;

/// <summary>The entities of one kind that stand on the map, or those of them that the camera sees.</summary>
public class NavigationAbstractEntityRuntimeSet : TrackedRuntimeSet<NavigationAbstractEntity>;
