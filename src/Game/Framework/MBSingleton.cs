namespace Pebblewick;

/// <summary>A component that a run has once, on whatever object it stands. Where none is, one is made.</summary>
public abstract class MBSingleton<T> : Component where T : MBSingleton<T>, new()
{
    static T? s_instance;
    static bool s_isGone;

    /// <summary>Null once it was destroyed: by then the game ends.</summary>
    public static T? Instance
    {
        get
        {
            if (!s_isGone)
                return s_instance ??= Find() ?? Create();
            Log.Warning($"[Singleton] Instance '{typeof(T)}' already destroyed on application quit. Won't create again - returning null.");
            return null;
        }
        set
        {
            if (s_instance == null)
                Keep(s_instance = value);
            else if (value != s_instance)
                value?.Remove();
        }
    }

    protected override void OnDestroy() => s_isGone |= this == s_instance;

    static T? Find()
    {
        List<T> found = [];
        Host.Current.Scene.All(found);
        if (found.Count > 1)
            Log.Error("[Singleton] Something went really wrong  - there should never be more than 1 singleton! Reopening the scene might fix it.");
        else if (found.Count == 1)
            Log.Info("[Singleton] Using instance already created: " + found[0].Object.Name);
        return found.FirstOrDefault();
    }

    static T Create()
    {
        T created = new SceneObject(typeof(T).Name).Add<T>();
        Keep(created);
        Log.Info($"[Singleton] An instance of {typeof(T)} is needed in the scene, so \"{created.Object.Name}\" was made and stays when another scene is loaded.");
        return created;
    }

    /// <summary>Lets the component outlive its scene. Only what has nothing above it can.</summary>
    static void Keep(T? kept)
    {
        if (kept?.Transform.Parent == null && kept != null)
            Host.Current.Scene.Keep(kept.Object);
    }
}
