using static AudioSettings;

namespace UI.General;

/// <summary>The options' page for sound.</summary>
public sealed class AudioSettingsPanel : Component
{
    /// <summary>Silences everything.</summary>
    public Toggle? muteToggle;

    /// <summary>Set the volumes, each its own.</summary>
    public Slider? masterVolumeSlider, musicVolumeSlider, sfxVolumeSlider, uiVolumeSlider;

    public void MuteStatusChanged(bool isMuted) => SaveAndUpdateMuteState(isMuted);
    public void MasterSliderValueChanged(float value) => SaveAndUpdateVolumeSetting(AudioVolume.Master, value);
    public void MusicSliderValueChanged(float value) => SaveAndUpdateVolumeSetting(AudioVolume.Music, value);
    public void SFXSliderValueChanged(float value) => SaveAndUpdateVolumeSetting(AudioVolume.SFX, value);
    public void UISliderValueChanged(float value) => SaveAndUpdateVolumeSetting(AudioVolume.UI, value);

    protected override void OnFirstStep()
    {
        masterVolumeSlider.OrNone()?.Value = GetVolume(AudioVolume.Master);
        musicVolumeSlider.OrNone()?.Value = GetVolume(AudioVolume.Music);
        sfxVolumeSlider.OrNone()?.Value = GetVolume(AudioVolume.SFX);
        uiVolumeSlider.OrNone()?.Value = GetVolume(AudioVolume.UI);
        muteToggle.OrNone()?.IsOn = GetMuteState();
        Load();
    }
}
