namespace Vantro.Client.Serialization;

public interface IGenericSerializer
{
    string Serialize<T>(T data);
}
