namespace Pebblewick;

/// <summary>What shines on a map in the evening.</summary>
public sealed class MapLightConfig : DataSetting<MapLightConfig>
{
    public List<Light> lights = [];

    public sealed class Light
    {
        /// <summary>On what stands there; of a building the last look.</summary>
        [Names("sprite")] public List<string> sprites = [];

        /// <summary>How high above the middle of its picture, as a part of its height.</summary>
        public float up;

        /// <summary>How far.</summary>
        public float reach;

        /// <summary>It is seen from far away, and goes on after all others.</summary>
        public bool isLighthouse;
    }

    /// <summary>Null for what stays dark.</summary>
    public Light? Find(string sprite) => lights.Find(light => light.sprites.Contains(sprite));

    public override void Validate() => Require(lights.SelectMany(static light => light.sprites).CountBy(static sprite => sprite).All(static count => count.Value == 1), "A sprite stands there twice.");
}
