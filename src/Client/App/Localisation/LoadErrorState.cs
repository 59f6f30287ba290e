namespace Vantro.Client.UI;

public enum LoadErrorState
{
    Loading, Error
}
