namespace Vantro.Client.UI;

/// <summary>A screen that is dragged away itself. A drag that begins on it doesn't move the map, also when the finger has left the screen.</summary>
public interface IKeepsDrags;
