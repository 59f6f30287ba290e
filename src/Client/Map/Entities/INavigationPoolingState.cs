namespace Vantro.Orvex.Navigation;

/// <summary>A component that hears when its object leaves its pool, before it gets a record, and when it is back.</summary>
public interface INavigationPoolingState
{
    void PoolingStateChanged(bool isActive);
}
