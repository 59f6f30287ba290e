namespace Halvane;

public interface IConfigProvider
{
    string GetConfigForKey(string key);
}
