/*
 * Takes in the elements to be advanced together and lets them go again.
 */
namespace Vantro.Client.Lerping;

public interface ITicker
{
    void Subscribe(ITickable element);
    void Unsubscribe(ITickable element);
}
