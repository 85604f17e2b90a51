namespace Pebblewick;

/// <summary>A part that shows an entry of a <see cref="UIList{T}"/>. It is used again for others.</summary>
public interface IListCell
{
    void Refresh(int index);
}
