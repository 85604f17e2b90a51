namespace Pebblewick.Engine;

/// <summary>Something that flies on by itself in each frame.</summary>
interface IFlight
{
    void Advance(float seconds);
}

sealed class ParticleRunner
{
    readonly List<IFlight> m_flights = [];

    internal void Add(IFlight flight) => m_flights.Add(flight);
    internal void Remove(IFlight flight) => m_flights.Remove(flight);

    internal void Update()
    {
        foreach (IFlight flight in m_flights)
            flight.Advance(Time.Delta);
    }
}
